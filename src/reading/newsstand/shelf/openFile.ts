/** Hands an edition's file to the viewer or player of the host that suits it. */
import { text } from '../../../catalogue/quorvel_language';
import { trackList } from '../../../media/audio/player';
import { pictureList } from '../../../media/photo/viewer';
import { lastSegment, webAddress } from '../../../platform/addresses';
import { hideBusyAfter, showBusy } from '../../../platform/busy';
import { openFileSystem } from '../../../platform/files';
import { hostRequest, toaster } from '../../../platform/host';
import { expose } from '../../../platform/operations';
import { keptRecord, keptText, persistent } from '../../../platform/stores';
import { stayingHere } from '../../../platform/visits';
import { checkNetworkConnection, fail } from '../../../shell/alerts';
import { plugins } from '../../../shell/host/plugins';
import { onTabBar } from '../../../shell/layout';
import { currentUser } from '../../../shell/start/userCheck';
import { state } from '../../../shell/state';
import { isStandShown, tellMessage } from '../menus';

declare module '../../../platform/operations' {
  interface Operations {
    filePreview: typeof filePreview;
    checkLocalFile: typeof checkLocalFile;
    OpenEbook: typeof OpenEbook;
    newstand_video: typeof newstand_video;
    opennativepdf: typeof opennativepdf;
    getFileSystemNewsstand: typeof getFileSystemNewsstand;
    gotFileSystemNewsStand: typeof gotFileSystemNewsStand;
  }
}

declare module '../../../platform/host' {
  interface HostMethods {
    PdfUrlToaster(address: string): void;
    /** Downloads a file into the app's files directory, under its own name. */
    CustomDownloading(address: string): void;
  }
  interface HostRequests {
    /** Play a stream. */
    'm3u8url:': true;
  }
}

declare module '../../../platform/stores' {
  interface PersistentKeys {
    /** The addresses of the e-books that the host was asked to download, as JSON. */
    newsstandDownloads: string;
  }
}

/** Opens a sample or an edition from the catalogue. */
export function filePreview(address: string, kind: string): void {
  if (!address) return tellMessage(text.alert_there_no_preview_avail_newsstand);
  if (address.trim() === '') return;
  if (kind === 'E-book') {
    if (address.includes('.pdf')) toaster.PdfUrlToaster(address);
    else OpenEbook(address);
    return hideBusyAfter(3000);
  }
  if (!checkNetworkConnection('silent')) tellMessage(text.alert_check_internet_conn_newsstand);
  else if (kind === 'Image') showPicture(address);
  else if (kind === 'Audio') playSound(address, { enableautoplay: '' });
  else if (kind === 'Video') playVideo(address);
  else newstand_video(address);
}

/** Opens an edition of the collection, where the file's name counts before its kind. */
function checkLocalFile(address: string, kind: string): void {
  if (!address) return tellMessage(text.alert_file_not_found_newsstand);
  const name = lastSegment(address);
  if (name.includes('epub')) {
    // A purchase that was restored has no file on this phone yet.
    if (downloads().includes(address)) showBookLater(address);
    else OpenEbook(address);
  } else if (name.includes('jpg')) showPicture(address);
  else if (kind === 'Audio') playSound(address);
  else if (kind === 'Video') playVideo(address);
  else toaster.PdfUrlToaster(address);
}

const downloads = (): string[] => keptRecord<string[]>('newsstandDownloads') ?? [];

function OpenEbook(address: string): void {
  showBusy();
  toaster.CustomDownloading(address);
  // Without a network nothing arrives, and the next opening has to ask again.
  if (checkNetworkConnection('silent')) {
    const others = downloads().filter((earlier) => lastSegment(earlier) !== lastSegment(address));
    persistent.set('newsstandDownloads', JSON.stringify([...others, address]));
  }
  showBookLater(address);
  hideBusyAfter(4000);
}

/**
 * The host doesn't tell when a download has ended. The timer outlasts its screen, because a purchase draws the
 * collection meanwhile; but it outlasts neither the newsstand nor its user.
 */
function showBookLater(address: string): void {
  const name = lastSegment(address);
  const url = `/data/data/${toaster.getAppPackageName() || keptText('applicationPackage')}/files/${name}`;
  const [isHere, user] = [stayingHere(), currentUser()];
  setTimeout(() => {
    if ((isHere() || isStandShown()) && currentUser() === user)
      plugins.ebookviewer.show({ url, info: name, authorname: '', title: name });
  }, 3000);
}

const showPicture = (address: string): void =>
  plugins.photo.show({ videoid: '0', videoInfo: pictureList([address]) });

function playSound(address: string, more?: { enableautoplay: string }): void {
  const isTrack = !address.includes('.m3u') && address.includes('.mp3');
  plugins.playerplugin.show({
    plsTypeValue: isTrack ? 'mp3' : 'shoutcast',
    url: isTrack ? trackList([{ text: 'title', address, closing: '' }]) : `${address.replace('.m3u', '')},`,
    type: 'customRadio',
    imageurl: '',
    channalNameValue: 'Music',
    ...more,
  });
}

function playVideo(address: string): void {
  if (address.includes('.vimeo')) return hostRequest('playvimeo:', lastSegment(address));
  if (!address.includes('.m3u8')) return newstand_video(address);
  showBusy();
  hostRequest('removeWebSite:');
  if (checkNetworkConnection()) hostRequest('m3u8url:', address);
  hideBusyAfter(500);
}

/** Behind "show", anything but a web address could spell another request. */
function newstand_video(address: string): void {
  hostRequest(onTabBar() ? 'bottom' : 'show', webAddress(address));
}

const opennativepdf = (address: string): void => toaster.openTheWebsiteOnNewPage(address);

export function getFileSystemNewsstand(): void {
  openFileSystem().then(gotFileSystemNewsStand, fail);
}

function gotFileSystemNewsStand(fileSystem: string): void {
  state.requestedFileSystem = fileSystem;
}

expose({
  filePreview,
  checkLocalFile,
  OpenEbook,
  newstand_video,
  opennativepdf,
  getFileSystemNewsstand,
  gotFileSystemNewsStand,
});
