import './chat';
import './wallpost';
