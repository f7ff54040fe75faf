import './texts';
import './state';
