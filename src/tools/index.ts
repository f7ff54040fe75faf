import './scanner/scanner';
import './tools';
import './education/education';
