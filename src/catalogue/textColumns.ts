/** The two columns of a group of texts: English in effect, and Arabic or null. */
export type Texts = Record<string, readonly [english: string, arabic: string | null]>;
