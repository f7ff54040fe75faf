/** The forms: the files that expose operations. */
import './appointment';
import './formbuilder';
import './quote';
