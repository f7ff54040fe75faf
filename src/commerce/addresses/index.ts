/** The address book and the address form: the files that expose operations. */
import './addressForm';
import './countryLists';
import './addressBook';
import './saveAddress';
import './saveContact';
