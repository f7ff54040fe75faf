/** The runtime's one script. At load a room does nothing but expose its operations. */
import '../platform/missingPictures';
import '../shell';
import '../home';
import '../accounts';
import '../forms';
import '../pages';
import '../commerce';
import '../food';
import '../shop';
import '../media';
import '../reading';
import '../social';
import '../directory';
import '../loyalty';
import '../feeds';
import '../tools';
import '../quiz';
import './deviceReady';
import './tracker';

export * from './shared';
