import './foodordering';
import './payment';
