/** The business directory. README.md tells how it hangs together. */
import './services';
import './account/bookmarks';
import './account/profile';
import './contributions/listingFlows';
import './contributions/requestForm';
import './detail/actions';
import './detail/coupons';
import './detail/pager';
import './detail/reviews';
import './frame/menu';
import './frame/wayHome';
import './places/checkIn';
import './places/hostMap';
import './replaceAll';
import './search/filterScreen';
