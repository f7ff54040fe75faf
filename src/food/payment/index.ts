import './handOff';
import './pickUp';
import './result';
