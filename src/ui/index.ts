/** The pieces that screens are made of. README.md is their catalogue. */
export * from './blocks';
export * from './buttons';
export { attributesOf, icon, type Own, type Tappable } from './element';
export * from './fields';
export * from './pictures';
export * from './tabs';
