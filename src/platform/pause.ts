/** Waits this long (ms), for steps that follow each other in one function. */
export const pause = (time: number): Promise<void> => new Promise((go) => setTimeout(go, time));
