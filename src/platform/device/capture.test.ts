/*
 * Plays the part of the phone's file dialog. Each test starts a capture or a choice, which puts a
 * file input into the document, then answers that input and awaits the promise. The input must
 * exist before `answer` is called, and the promise settles only through such an answer or a newer
 * question.
 */
import { expect, test } from 'vitest';
import { capture, chooseFromLibrary } from './capture';

/**
 * Gives null once the input is gone, despite the cast; the film test relies on that.
 */
const question = () => document.querySelector<HTMLInputElement>('input[type=file]') as HTMLInputElement;

/** Answers the open question as the phone does. */
function answer(...files: File[]): void {
  // An input takes a `FileList`, which can't be constructed directly, so a `DataTransfer` supplies
  // one.
  const chosen = new DataTransfer();
  for (const file of files) chosen.items.add(file);
  question().files = chosen.files;
  question().dispatchEvent(new Event(files.length > 0 ? 'change' : 'cancel'));
}

async function photo(width: number, height: number): Promise<File> {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [width, height];
  const brush = canvas.getContext('2d') as CanvasRenderingContext2D;
  // Stripes two pixels wide in changing colours compress badly, which leaves a lower quality
  // plenty to save.
  for (let x = 0; x < width; x += 2) {
    brush.fillStyle = `hsl(${x * 77} 80% 50%)`;
    brush.fillRect(x, 0, 2, height);
  }
  const data = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 1));
  return new File([data as Blob], 'photo.jpeg', { type: 'image/jpeg' });
}

test('A film is answered as it was taken, with an address that shows it', async () => {
  const taken = capture('video');
  expect([question().accept, question().hasAttribute('capture')]).toEqual(['video/*', true]);
  const film = new File(['FILM'], 'film.mp4', { type: 'video/mp4' });
  answer(film);
  const { file, address } = await taken;
  expect(file).toBe(film);
  expect(await (await fetch(address)).text()).toBe('FILM');
  expect(question()).toBeNull();
});

test('A quality makes a picture smaller and keeps its size in pixels; what is no picture stays as it is', async () => {
  const original = await photo(300, 200);
  const chosen = chooseFromLibrary('image', 50);
  expect([question().accept, question().hasAttribute('capture')]).toEqual(['image/*', false]);
  answer(original);
  const { file, address } = await chosen;
  expect(file.size).toBeLessThan(original.size / 2);
  expect([file.name, file.type]).toEqual(['photo.jpg', 'image/jpeg']);
  const image = new Image();
  image.src = address;
  await image.decode();
  expect([image.naturalWidth, image.naturalHeight]).toEqual([300, 200]);

  // One byte that is no picture can't be decoded, so the very same file has to come back.
  const damaged = new File(['?'], 'a.heic');
  const other = chooseFromLibrary('image', 50);
  answer(damaged);
  expect((await other).file).toBe(damaged);
});

test('A choice that is left fails, also when the web view tells nothing of it', async () => {
  const left = capture('image');
  answer();
  await expect(left).rejects.toThrow();
  const silent = capture('image');
  // The second question opens while the first is unanswered. It must reject the first and remove
  // its input, so that `answer` reaches the right one.
  const next = capture('image');
  await expect(silent).rejects.toThrow();
  expect(document.querySelectorAll('input[type=file]')).toHaveLength(1);
  answer(new File(['x'], 'x'));
  expect((await next).file.name).toBe('x');
});
