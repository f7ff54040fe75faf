import './quiz';
