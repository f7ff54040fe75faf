import './foodordering';
