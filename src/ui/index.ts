/** The pieces that screens are made of. README.md is their catalogue. */
import './films';

export * from './blocks';
export * from './buttons';
export { attributesOf, icon, namedButton, type Own, type Tappable } from './element';
export * from './fields';
export * from './foldedText';
export * from './keepingPlace';
export * from './loadMore';
export * from './moduleHeader';
export * from './panes';
export * from './pictureQuestion';
export * from './pictures';
export * from './placeSearch';
export * from './showSaved';
export * from './sideMenu';
export * from './tabs';
export * from './toast';
export * from './turning';
