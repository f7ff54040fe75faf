/*
 * Opens a viewer over the page for the picture of a tapped slide, and lets the fingers enlarge and
 * move it. The address comes from the slide's data-image. hammerZoom keeps the zoom of its picture
 * in a closure, and each gesture passes through zoomAfter into the CSS transform.
 */
import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { html, prepared } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { whenLeft } from '../../platform/visits';
import { iconButton } from '../../ui';
import { followGestures } from './gestures';
import { NATURAL, zoomAfter } from './zoomSteps';

declare module '../../platform/operations' {
  interface Operations {
    pinchZoom: typeof pinchZoom;
    hammerZoom: typeof hammerZoom;
  }
}

/** Shows the picture of a slide over the whole screen, where it can be enlarged and moved. */
function pinchZoom(slide: HTMLElement): void {
  for (const open of all('.pinchZoom')) open.remove();
  const viewer = document.createElement('div');
  viewer.className = 'pinchZoom';
  viewer.innerHTML = html`<img src="${prepared(slide.dataset.image ?? '')}" alt="" draggable="false">
${iconButton({ icon: 'icon-cancel', label: text.close_ui })}`.toString();
  const close = () => viewer.remove();
  viewer.querySelector('button')?.addEventListener('click', close);
  // The viewer hangs on the body and not on the page, so it has to be closed when the page is
  // left. Closing it twice does no harm.
  whenLeft(close);
  document.body.append(viewer);
  for (const picture of all('img', viewer)) hammerZoom(picture);
}

export function hammerZoom(picture: HTMLElement): void {
  let zoom = NATURAL;
  followGestures(picture, (gesture) => {
    zoom = zoomAfter(zoom, gesture, picture.clientWidth, picture.clientHeight);
    picture.classList.toggle('gliding', gesture.type === 'doubletap');
    // Scale 1 clears the transform; 0.999 does not.
    picture.style.transform =
      zoom.scale === 1 ? '' : `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})`;
  });
}

expose({ pinchZoom, hammerZoom });
