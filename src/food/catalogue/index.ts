import './home';
import './categoryList';
import './subCategory';
import './search';
import './selections';
import './detail';
