/*
 * Supplies the directory's default wording to the shared catalogue and lets a page's definition
 * overwrite it. Loading the module registers the defaults through its last statement; later a page
 * hands its section to applyDirectoryTexts, which passes each LanguageSettings block on to the
 * catalogue's functions. One object serves three ends: its values are the defaults, its keys are
 * the names a page may replace, and its type widens the catalogue's interface. A new entry in
 * directoryTexts therefore needs no second declaration here.
 */
import { addTexts, applyLanguageSettings, replaceTexts } from '../catalogue/quorvel_language';
import { elementsIn } from '../platform/definition';

/** Lets a directory page replace texts. They stay so for later pages that don't name them. */
export function applyDirectoryTexts(section: Element | null): void {
  // Without such a block the body never runs, and the texts stay as they are, be they defaults or
  // the replacements of an earlier page.
  for (const settings of elementsIn(section, 'LanguageSettings')) {
    // byOwnName() is called here and not while the module loads, because directoryTexts is a const
    // further down and can't be read before its own line has run.
    applyLanguageSettings(settings, [...byOwnName(), ...OF_THE_CATALOGUE]);
    // Bookmarks is no key of directoryTexts, so the pair is spelt out: the page's name first, the
    // catalogue's key second.
    replaceTexts(settings, 'Bookmarks', 'BookmarksDir');
    // The letter case matters: LogOutTxt and LogoutTxt are two separate keys, each with its own
    // default.
    replaceTexts(settings, 'LogOut', 'LogOutTxt');
  }
}

/**
 * Derives the names from the keys, so that a new text can be replaced by a page at once. Home and
 * Filter pass, for example, while the three listed keys are held back. Object.keys is typed as
 * plain strings, hence the cast.
 */
const byOwnName = () =>
  (Object.keys(directoryTexts) as DirectoryText[]).filter(
    (name) => !['BookmarksDir', 'LogOutTxt', 'LogoutTxt'].includes(name),
  );

/**
 * These names are no keys of directoryTexts, so byOwnName can't yield them. The literal types that
 * "as const" keeps let the compiler check them as names instead of as loose strings.
 */
const OF_THE_CATALOGUE = [
  'alert_want_logout_services',
  'alert_listing_submit_success_review_services',
  'no_saved_bookmarks_services',
] as const;

/** Texts without an Arabic form: the owner of an Arabic app writes them into the page's section. */
const directoryTexts = {
  // Menu
  add_your_listing_dir: 'Submit Listing',
  add_update_listing_dir: 'Update Listing',
  Home: 'Home',
  Main_Menu: 'Main Menu',
  BookmarksDir: 'Bookmarks',
  Login_SignUp: 'LogIn/SignUp',
  search_directory_dir: 'Search Directory',
  LogOutTxt: 'Logout',
  // Categories, lists and filters
  enter_your_search_here_dir: 'Enter your search here',
  alert_dir: 'Alert!',
  no_list_in_this_category_dir: 'No list in this category',
  ok_dir: 'OK',
  search_button_dir: 'Search',
  distance_dir: 'Distance',
  Filter: 'Filter',
  Short_By: 'Short By',
  rating_dir: 'Rating',
  data_not_availaible_dir: 'Data not availaible',
  coupon_code_dir: 'Coupon code',
  copy_to_clipboard: 'Copt to clipboard',
  // Reviews, check-ins and details
  user_reviews_ratings_dir: 'Ratings and Reviews',
  post_your_ratingreview_dir: 'Post Comment',
  no_review_available: 'No review available',
  please_select_ratings_dir: 'Please select ratings',
  Check_In_Dir: 'Check In',
  Checkins_Dir: 'Checkins',
  Checked_In: 'Checked In',
  reviews_Dir: 'Reviews',
  send_request: 'Send Request',
  address_dir: 'Address',
  call_dir: 'call',
  // Account
  LogoutTxt: 'Logout',
  name_Dir: 'Name',
  phone_Dir: 'Phone',
  email_dir: 'Email',
  enter_valid_emailaddress_dir: 'Enter a valid Email address',
  // Listing forms
  heading_dir: 'Heading',
  summary_dir: 'Summary',
  body_dir: 'Body',
  add_more_dir: 'Add More',
  images_dir: 'Images',
  video_dir: 'Videos',
  audio_dir: 'Audios',
  upload_image_dir: 'upload image',
  click_to_upload_image_dir: 'Click here to upload image',
  instruction_recommended_image_dir: 'Recommended image size 768*300 pixels',
  add_a_video_dir: 'Add a video',
  enter_youtube_url_dir: 'Enter Youtube Url',
  add_an_audio_playlist_from_dir: 'Add an audio playlist from',
  Enter_your_phone_number: 'Enter your phone number',
  Select_Category: 'Select Category',
  Media_RSS: 'Media RSS',
  Radio_PLS: 'Radio PLS',
  CustomDir: 'Custom',
  url_dir: 'Url',
  Launch_map_in_application: 'Launch map in application',
  add_listing: 'Add Listing',
  delete_listing: 'Delete Listing',
  No_listing_for_update: 'No listing for update',
  media_rss_url: 'Enter media rss url',
  media_radio_pls_url: 'Enter radio pls url',
  custom_url: 'Enter custom url',
  custom_track_name: 'Custom track name',
  custom_track_description: 'Custom track description',
  select_subcat_dir: 'Select Subcategory',
  please_enter_the_heading_dir: 'Please enter the heading',
  Enter_your_full_address: 'Please enter valid address',
  please_enter_the_summary: 'Please enter the summary',
  please_enter_the_body: 'Please enter the body content',
  please_enter_valid_youtubeurl_dir: 'Please enter a valid youtube url',
  please_enter_valid_url_dir: 'Please enter the valid Url',
  Successfully_Deleted: 'Successfully Deleted',
  Please_select_your_category: 'Please select your category',
  // Profile, bookmarks and requests
  save_dir: 'save',
  Profile_Updated_Successfully: 'Profile Updated Successfully',
  Fail_to_update_profile: 'Fail to update profile',
  Settings_Dir: 'Settings',
  Network_connection_error_please_try_again_later: 'Network connection error please try again later',
  request_a_service: 'Request a Service',
  Submit_your_request_to_providers: 'Submit your request to  service providers',
  enter_your_name: 'Enter your name',
  What_is_your_budget: 'What is your budget?',
  Enter_your_budget: 'Enter your budget',
  What_is_your_requirement: 'What is your requirement?',
  Please_describe_your_request: 'Please describe your request.',
  Your_submited_request_send_successfuly: 'Your submited request send successfuly',
  enter_your_postal_code: 'Enter your postal/zip code or full address',
  attach_photos_dir: 'Attach photos',
};

/**
 * Follows the object by itself: adding or removing an entry changes this union, and with it the
 * catalogue's interface below.
 */
type DirectoryText = keyof typeof directoryTexts;

/**
 * Affects types only. The values get into the catalogue through addTexts, so the two have to cover
 * the same keys.
 */
declare module '../catalogue/quorvel_language' {
  interface CatalogueTexts extends Record<DirectoryText, string> {}
}

// Runs on import, so a module that reads one of these texts needs this one to have been loaded
// first.
addTexts(directoryTexts);
