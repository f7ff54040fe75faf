/** The audio, photo and video pages: the files that expose operations. */
import './shareRssLink';
import './video/playback';
