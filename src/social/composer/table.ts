import type { Upload } from '../../platform/files';
import type { Markup } from '../../platform/markup';
import type { PersistentKeys } from '../../platform/stores';
import type { PictureQuestion } from '../../ui';

export type Medium = 'image' | 'video';

/** The camera's answer, as the host hands it over. */
export type Captured = readonly { fullPath: string }[];

/** What a composer shows: the status box, the choice of photo or video, or one of these with its caption. */
export type Mode = 'text' | 'choice' | Medium;

/** The controls of a composer: its two tabs, the two buttons of the choice, and "Post". */
type Control = 'statusTab' | 'mediaTab' | Medium | 'post';

/** All in which the composers of the wall and of the social network differ. What is a function is read when it is needed. */
export interface ComposerTable {
  ids: {
    statusTab: string;
    mediaTab: string;
    choice: string;
    text: { panel: string; caption: string };
    image: MediaIds;
    video: MediaIds;
  };
  /** `tap('upload')` */
  taps: Record<Control, Markup>;
  texts(): Record<Control | `${Medium}Placeholder`, string>;
  /** Where the kind of the next post and the files that were picked last are noted. */
  keys: Record<'kind' | Medium, keyof PersistentKeys & string>;

  /** Camera or gallery? */
  question(): PictureQuestion;
  /** The longest recording. */
  videoSeconds: number;
  /** Whether the host turns what the camera gives upright. */
  upright: boolean;
  /** Whether the status bar has to be hidden again after this pick. */
  hidesStatusBar(medium: Medium, source: 'camera' | 'library'): boolean;
  /** The user has left the camera or the library without a file. */
  nothingPicked(source: 'camera' | 'library'): void;

  /** On the service host. */
  uploadPath: string;
  /** Who posts where; `caption` and `type` follow them. */
  uploadFields(): Upload['fields'];
}

interface MediaIds {
  panel: string;
  caption: string;
  preview: string;
}
