/** Operations that are called by name before they have landed. Whoever builds one takes its line away. */
export {};

declare module '../platform/operations' {
  interface Operations {}
}
