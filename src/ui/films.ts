import { whenLeft } from '../platform/visits';

// A page that is left keeps its markup, and a film that plays in it would go on sounding.
document.addEventListener(
  'play',
  ({ target }) => {
    if (target instanceof HTMLVideoElement && target.matches('.page video')) whenLeft(() => target.pause());
  },
  true,
);
