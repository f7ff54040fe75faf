import './news';
import './newsstand';
import './ereader';
