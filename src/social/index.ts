import './chat';
import './wallpost';
import './socialapp';
