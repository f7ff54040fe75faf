import { toaster } from '../host';

declare module '../host' {
  interface HostMethods {
    /** For the recorder that the next file field opens: a field itself can't say how long a film may be. */
    limitNextRecording(seconds: number, upright: boolean): void;
  }
}

/**
 * Pictures, films and sounds of the user, taken now or chosen from the phone's library. The web view's own file
 * fields ask for them; a choice that the user leaves is a rejected promise.
 */
export interface PickedFile {
  file: File;
  /**
   * Shows the file in a page and uploads it (`files.ts`) until the page is left. What must last longer, or what
   * the host needs as a path, is written to the phone's files first.
   */
  address: string;
}

type Medium = 'image' | 'video' | 'audio';

/** Opens the camera or the recorder. The quality (1 to 100) makes a picture a smaller one, and upright. */
export const capture = (medium: Medium, quality?: number): Promise<PickedFile> => pick(medium, true, quality);

/** A film of at most this length. */
export function recordVideo(seconds: number, upright: boolean): Promise<PickedFile> {
  toaster.limitNextRecording(seconds, upright);
  return capture('video');
}

export const chooseFromLibrary = (medium: Medium, quality?: number): Promise<PickedFile> =>
  pick(medium, false, quality);

async function pick(medium: Medium, now: boolean, quality = 100): Promise<PickedFile> {
  const chosen = await ask(medium, now);
  const file = medium === 'image' && quality < 100 ? await smaller(chosen, quality) : chosen;
  return { file, address: URL.createObjectURL(file) };
}

/** The open question. Some web views don't tell that it was left: the next question ends it. */
let open: HTMLInputElement | undefined;

function ask(medium: Medium, now: boolean): Promise<File> {
  open?.dispatchEvent(new Event('cancel'));
  const field = document.createElement('input');
  open = field;
  field.type = 'file';
  field.accept = `${medium}/*`;
  field.hidden = true;
  if (now) field.setAttribute('capture', 'environment');
  document.body.append(field);
  return new Promise((resolve, reject) => {
    field.onchange = field.oncancel = () => {
      field.remove();
      const file = field.files?.[0];
      if (file) resolve(file);
      else reject(new Error('Nothing was chosen'));
    };
    field.click();
  });
}

/** The picture drawn anew as a JPEG; the picture itself when that doesn't help or the web view can't draw it. */
async function smaller(picture: File, quality: number): Promise<File> {
  const image = new Image();
  image.src = URL.createObjectURL(picture);
  try {
    await image.decode();
    const canvas = document.createElement('canvas');
    canvas.width = image.naturalWidth;
    canvas.height = image.naturalHeight;
    const brush = canvas.getContext('2d') as CanvasRenderingContext2D;
    brush.fillStyle = '#fff';
    brush.fillRect(0, 0, canvas.width, canvas.height);
    brush.drawImage(image, 0, 0);
    const drawn = await new Promise<Blob | null>((resolve) =>
      canvas.toBlob(resolve, 'image/jpeg', quality / 100),
    );
    if (!drawn || drawn.size >= picture.size) return picture;
    return new File([drawn], `${picture.name.replace(/\.\w+$/, '')}.jpg`, { type: drawn.type });
  } catch {
    return picture;
  } finally {
    URL.revokeObjectURL(image.src);
  }
}
