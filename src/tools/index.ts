import './scanner/scanner';
