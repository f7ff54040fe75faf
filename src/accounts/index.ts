/** The user accounts: the files that expose operations. */
import './signIn/facebook';
import './loginPage';
import './logout';
import './profilePicture';
import './signUp/signUpPage';
