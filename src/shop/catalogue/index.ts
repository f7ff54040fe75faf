import './home';
import './pane';
import './categoryList';
import './search';
import './selections';
import './detail';
