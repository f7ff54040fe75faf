/*
 * Fetches the videos behind a Vimeo address through the app's own service and lists them.
 * `openVimeoList` parses the answer and passes the videos to `vimeo_view`, or shows an alert when
 * there are none or the load fails.
 */
import { text } from '../../catalogue/quorvel_language';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField, askService } from '../../platform/service';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { expectList } from '../requests';
import { showList } from '../screens';
import { still, videoList, videoRow } from './videoRow';

declare module '../../platform/operations' {
  interface Operations {
    vimeo_view: typeof vimeo_view;
  }
}

type VimeoVideo = Partial<Record<'title' | 'url' | 'description' | 'dateCreated' | 'imgsrc', string>>;

/** Asks the service for the videos behind a Vimeo address. */
export async function openVimeoList(address: string, index: number): Promise<void> {
  await loadScreen({
    async load() {
      const answer = await askService({
        service: 'utility-soap',
        method: 'getVimeoJson',
        slash: 'namespace',
        fields: [['url', address], ['page', 1], appIdField()],
      });
      // The plain phrase must be tested before parsing: it is not JSON, and the thrown error would
      // turn "none found" into a failed load.
      return answer === 'no data found' ? null : expectList<VimeoVideo>(JSON.parse(answer));
    },
    // Null brings the alert, but an empty array is truthy and goes on to a list with its own
    // notice.
    draw: (videos) =>
      videos ? vimeo_view(videos, index) : alertPopUp(text.ops_video, text.nodatafound_video),
    failed: () => alertPopUp(text.error_video, text.datanotfound_video),
  });
}

function vimeo_view(videos: readonly VimeoVideo[], _index?: number): void {
  // The default gives the tap and the share icon a string even for a video without a url.
  const rows = videos.map(({ title, url = '', description, dateCreated, imgsrc }) =>
    videoRow({
      picture: still(imgsrc),
      title,
      about: description,
      date: dateCreated,
      play: tap('playVimeoVideo', url),
      shared: url,
    }),
  );
  showList(videoList(rows));
}

expose({ vimeo_view });
