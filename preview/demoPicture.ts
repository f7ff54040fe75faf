/** The address of a drawing of `pictures/demo` in the package; empty without a name. */
export const demoPicture = (name = ''): string => name && `images/demo/${name}.png`;
