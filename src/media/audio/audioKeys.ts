import { session } from '../../platform/stores';
import { keepKeysWithPage, keepWithPage } from '../../shell/navigation/keptValues';
import { state } from '../../shell/state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" when the directory plays a listing's audio, whose address is `serviceAudioUrl`. */
    fromServicePage: string;
    serviceAudioUrl: string;
    /** Covers for the player: of the page's last SoundCloud source, of the podcast opened last. */
    soundcloud: string;
    palyerSoundrssInnerImage: string;
    /** The cover of each playlist on the page that was opened last. The player gets that of its own page from the definition. */
    [playlist: `coverImage${number}`]: string;
    /** The artist and the kind of albums that were asked of Spotify last. */
    spotifyrssFeedArtisttt: string;
    spotifyTypeee: string;
  }
}

keepWithPage(state, ['enableAutoPlay', 'plsType'], 'audio');
keepKeysWithPage('fromServicePage', 'soundcloud', 'palyerSoundrssInnerImage');

/** The address that the directory wants played; null on an audio page. */
export const listingAudio = (): string | null =>
  session.get('fromServicePage') === 'true' ? (session.get('serviceAudioUrl') ?? '') : null;

/** A blank or a single letter is no name, and no address. */
export const named = (name: string, otherwise: string): string => (name.length > 1 ? name : otherwise);

/** The app definition has a single blank for what the owner left unset. */
export const unlessBlank = (value: string): string => (value === ' ' ? '' : value);
