/** What a listing has to be like before it is sent, and which of its pictures go along. */
import type { TextName } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { lastSegment } from '../../platform/addresses';
import { NO_CATEGORY } from './categoryPickers';

/** The form as it was filled in, nothing trimmed. */
export interface Draft {
  category: string;
  heading: string;
  summary: string;
  body: string;
  address: string;
  mapInApp: boolean;
  video: string;
  feed: string;
  radio: string;
  track: string;
  trackName: string;
  trackDescription: string;
  urls: string[];
  emails: string[];
  phones: string[];
  /** Addresses of stored pictures and paths of new ones. */
  pictures: string[];
}

interface Refusal {
  message: TextName;
  /** The id of the field to lead the user to. */
  field?: string;
}

/** The first thing that is wrong. */
export function refusalOf(draft: Draft): Refusal | undefined {
  const { video, track } = draft;
  const checks: [fails: boolean, message: TextName, field?: string][] = [
    [isNoAddress(video) && !video.includes('youtube'), 'please_enter_valid_youtubeurl_dir'],
    [[draft.feed, draft.radio, track].some(isNoAddress), 'please_enter_valid_url_dir'],
    [track !== '' && isBlank(draft.trackName), 'custom_track_cant_blank'],
    [track !== '' && isBlank(draft.trackDescription), 'custom_track_desc_cant_blank'],
    [draft.urls.some(isNoAddress), 'please_enter_valid_url_dir'],
    [!draft.emails.every(validateForm1), 'enter_valid_emailaddress_dir'],
    [['', NO_CATEGORY].includes(draft.category), 'Please_select_your_category', 'dir_catid'],
    [isBlank(draft.heading), 'please_enter_the_heading_dir', 'hedingSL'],
    [isBlank(draft.summary), 'please_enter_the_summary', 'summarySL'],
    [isBlank(draft.body), 'please_enter_the_body', 'bodySL'],
    [isBlank(draft.address), 'Enter_your_full_address', 'addSL'],
  ];
  const failed = checks.find(([fails]) => fails);
  return failed && { message: failed[1], field: failed[2] };
}

const isBlank = (value: string): boolean => value.trim() === '';

/** A field may stay empty. */
const isNoAddress = (value: string): boolean =>
  value !== '' && !(value.includes('.') && /https?:\/\//.test(value));

/**
 * The names of the pictures that the service keeps already, and the slots' pictures for the host to send. Where one is
 * kept, its place among those stays empty.
 */
export function pictureLists(slots: readonly string[], storedNames: string): { kept: string; added: string } {
  const pictures = slots.filter((picture) => !isBlank(picture));
  const kept: string[] = [];
  for (const name of storedNames.split(',').filter((one) => !isBlank(one))) {
    for (const [at, picture] of pictures.entries()) {
      if (lastSegment(picture).trim() !== name.trim()) continue;
      kept.push(name);
      pictures[at] = '';
    }
  }
  return { kept: kept.join(), added: pictures.join() };
}

/** A form as it was sent, and what the service listed until then. */
export interface SentDraft {
  draft: Draft;
  listed: Draft;
}

/**
 * What the form shows after an update. While that waits for its approval, the service may go on listing the version of
 * before: what the user has sent stays in each field until something else is listed there.
 */
export function draftAfter({ draft, listed: before }: SentDraft, listed: Draft): Draft {
  const isAsBefore = (name: string) =>
    String(listed[name as keyof Draft]) === String(before[name as keyof Draft]);
  const waiting = Object.entries(draft).filter(([name]) => isAsBefore(name));
  const pictures = picturesAfter({ slots: draft.pictures, listed: before.pictures }, listed.pictures);
  return { ...listed, ...Object.fromEntries(waiting), pictures };
}

/** The same for the pictures, each of which may arrive by itself. */
export function picturesAfter(
  sent: { slots: readonly string[]; listed: readonly string[] },
  listed: readonly string[],
): string[] {
  const arrived = listed.filter((picture) => !isBlank(picture) && !sent.listed.includes(picture));
  const pictures = sent.slots.flatMap((picture) => {
    if (sent.listed.includes(picture)) return listed.includes(picture) ? picture : [];
    return isBlank(picture) ? [] : (arrived.shift() ?? picture);
  });
  return [...pictures, ...arrived];
}
