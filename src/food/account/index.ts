/** The food customer's own pages: the files that expose operations. */
import './accountPage';
import './orders';
import './ownForms';
import './picture';
import './reviews';
import './signIn';
