/** An answer has come, and what was asked for isn't in it: no lost connection, and no second try will help. */
export class EmptyAnswer extends Error {}
