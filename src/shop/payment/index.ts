import './clearing';
import './handOff';
import './result';
