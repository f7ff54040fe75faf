import './event';
import './rss';
import './blog';
