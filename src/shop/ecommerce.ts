import './frame/header';
