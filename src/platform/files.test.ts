/*
 * Runs the file functions against the test phone: writing, finding and removing, then downloads
 * and uploads. Each test starts a phone of its own and looks at results from outside, such as the
 * address returned, the calls recorded or the form received. The upload tests use both kinds of
 * address, a stored file's and a blob's, since both must lead to the same request.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startPhone } from '../../test/phone';
import {
  download,
  findFile,
  makeDirectory,
  openFileSystem,
  removeDirectory,
  removeFile,
  upload,
  writeFile,
} from './files';
import { settings } from './settings';
import { readFile } from './startPages';
import { persistent } from './stores';

const address = (path: string) => `http://${persistent.get('reseller')}/${path}`;
/**
 * `findFile` rejects when nothing is there; this makes a plain yes or no of it.
 */
const found = (name: string) =>
  findFile(name).then(
    () => true,
    () => false,
  );

test('A file lies at the root until it is removed, and is read by its address', async () => {
  startPhone();
  const root = await openFileSystem();
  // 11 characters repeated 60,000 times make 660,000, and the Arabic letters take two bytes each
  // in UTF-8, so a text cut at a wrong byte would come back changed.
  const text = '<a>سلام</a>'.repeat(60_000);
  // The longer text goes first: if the second write didn't shorten the file, the old end would
  // remain and the comparison below would fail.
  await writeFile('dir_cat_1.xml', `${text}, and a longer end`);
  expect(await writeFile('dir_cat_1.xml', text)).toBe(`${root}dir_cat_1.xml`);
  // Compared before `expect` sees it, so a failure prints a boolean and not the whole text.
  expect((await readFile(`${root}dir_cat_1.xml`)) === text).toBe(true);
  expect(await findFile('dir_cat_1.xml')).toBe(`${root}dir_cat_1.xml`);
  await removeFile('dir_cat_1.xml');
  expect(await found('dir_cat_1.xml')).toBe(false);
  await expect(readFile(`${root}dir_cat_1.xml`)).rejects.toThrow();
  await expect(removeFile('dir_cat_1.xml')).rejects.toThrow();
});

test('A directory goes with everything in it, and nothing else', async () => {
  startPhone();
  await makeDirectory('homeIcon');
  // Making a directory that exists is no failure and answers the same address.
  expect(await makeDirectory('homeIcon')).toBe(`${await openFileSystem()}homeIcon`);
  // `homeIcon/b` was never made, so writing must create it. The last name merely begins like the
  // directory and has to survive its removal.
  for (const name of ['homeIcon/a.png', 'homeIcon/b/c.png', 'homeIcons.txt']) await writeFile(name, 'x');
  await removeDirectory('homeIcon');
  expect(await Promise.all(['homeIcon', 'homeIcon/b/c.png', 'homeIcons.txt'].map(found))).toEqual([
    false,
    false,
    true,
  ]);
});

test('No name leads out of its directory or to the root itself', async () => {
  const phone = startPhone();
  // The third name goes down one step and up two, so it ends outside although it begins inside.
  // The last one tries the same with backslashes.
  for (const name of ['', '../a', 'homeIcon/../../a', 'a\\..\\..\\b']) {
    await expect(writeFile(name, 'x')).rejects.toThrow('path');
    await expect(removeDirectory(name)).rejects.toThrow('path');
    await expect(download(address('quorvel.xml'), name)).rejects.toThrow('path');
  }
  // The refusal comes before the host is asked: not one call was recorded.
  expect(phone.calls).toEqual([]);
});

test('A download brings its headers and lands at its target; a failed one tells the status', async () => {
  const phone = startPhone({ definition: '<home></home>' });
  const headers = { Authorization: 'Basic abc' };
  const target = `file://${phone.methods.getInternalStorageFileDir?.()}`;
  await download(address('quorvel.xml'), target, headers);
  expect(phone.calls[0]?.args).toEqual([address('quorvel.xml'), target, headers]);
  expect(phone.kept.definition).toContain('<home></home>');
  await expect(download(address('nothing.png'), target)).rejects.toMatchObject({ status: 404 });
  // The failed download had the same target, and what the first one brought must still be there.
  expect(phone.kept.definition).toContain('<home></home>');
});

test('An upload is one form, whether the host or the page holds the file', async () => {
  const phone = startPhone();
  phone.plan({ method: 'upload-user-image', body: 'success\n', keep: true });
  const stored = await writeFile('me.jpg', 'PICTURE');
  const picked = URL.createObjectURL(new Blob(['PICTURE']));
  for (const file of [stored, picked]) {
    // The quote in the address and the null are on purpose: both must be written alike by host and
    // page, the null as the word "null".
    const form = {
      file,
      name: 'profile_pic.jpg',
      type: 'image/jpeg',
      fields: { emailId: 'a"b@c.de', appId: null },
    };
    // The service's answer ends with a line break, which the result no longer has.
    expect(await upload(address('upload-user-image'), form)).toBe('success');
  }
  // Boundaries differ from request to request. The first line of a body is its boundary with the
  // leading dashes; with "--" in its place the two bodies can be compared, and the closing line
  // becomes "----".
  const [byHost, byPage] = phone.received().map(({ body }) => {
    const [boundary = ''] = body.split('\r\n');
    return body.replaceAll(boundary, '--');
  });
  expect(byPage).toBe(
    '--\r\nContent-Disposition: form-data; name="emailId"\r\n\r\na"b@c.de\r\n' +
      '--\r\nContent-Disposition: form-data; name="appId"\r\n\r\nnull\r\n' +
      '--\r\nContent-Disposition: form-data; name="file"; filename="profile_pic.jpg"\r\n' +
      'Content-Type: image/jpeg\r\n\r\nPICTURE\r\n----\r\n',
  );
  expect(byHost).toBe(byPage);
  const form = { name: 'a', type: 'b', fields: {} };
  for (const file of [stored, picked]) {
    await expect(upload(address('nowhere'), { file, ...form })).rejects.toMatchObject({ status: 404 });
  }
});

test('The time limit of an upload counts from its last progress', async () => {
  startPhone();
  // The request is never really sent, so the upload stays pending and its promise isn't awaited.
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementation(() => {});
  const now = vi.spyOn(performance, 'now').mockReturnValue(1000);
  onTestFinished(() => void vi.restoreAllMocks());
  const file = URL.createObjectURL(new Blob(['FILM']));
  upload(address('upload'), { file, name: 'a.mp4', type: 'video/mp4', fields: {} });
  // The request isn't sent within the call itself, so the test waits for it before taking it from
  // the spy.
  await vi.waitFor(() => expect(send).toHaveBeenCalled(), 60_000);
  const request = send.mock.contexts[0] as XMLHttpRequest;
  expect(request.timeout).toBe(settings.requestWait);
  // A request's `timeout` is measured from its start, not from when it is set. 25,000 ms have
  // passed since 1000, so they are added to the usual wait.
  now.mockReturnValue(26_000);
  request.upload.dispatchEvent(new ProgressEvent('progress'));
  expect(request.timeout).toBe(25_000 + settings.requestWait);
});

test('A host without the service fails', async () => {
  const phone = startPhone();
  // Without the plugin, opening must name the service and action that failed, and a download must
  // fail with status 0 because no HTTP answer came.
  delete phone.plugins.Files;
  await expect(openFileSystem()).rejects.toThrow('Files root');
  await expect(download('http://a.example/b', 'file:///c')).rejects.toMatchObject({ status: 0 });
});
