import './news';
import './newsstand';
