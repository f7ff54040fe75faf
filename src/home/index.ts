/** The home screen: the files that expose operations. */
import './getIndexData';
import './look/orientation';
