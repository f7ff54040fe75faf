/*
 * Runs the reply cache against a simulated phone, from the naming of files to what a later user
 * gets to read. Keeping a reply returns before its file is written, so tests that depend on the
 * write wait for a trace of it first.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { forgetFormerUser } from '../accounts/formerUser';
import { cacheFiles, keepReply, keptReply } from './replyCache';

test('No id leads out of the folder, and ordinary ones stay as they are', () => {
  // Dots and stars pass encodeURIComponent unchanged, so the cache encodes them itself, as %2E and
  // %2A.
  expect(cacheFiles.listings('../a b*', 2)).toBe('dir_cat_detail_%2E%2E%2Fa%20b%2A_pageNo1.xml');
  expect(cacheFiles.listings('A-1_2', 3)).toBe('dir_Sub_cat_detail_A-1_2_pageNo1.xml');
});

test('Of two writes the later one stays, whole and alone', async () => {
  const phone = startPhone();
  keepReply('two.xml', 'é'.repeat(900_000));
  keepReply('two.xml', 'short');
  // Writes run one after another, so once this third file exists, both earlier ones are finished
  // and the next reading comes from the file.
  keepReply('end.xml', 'end');
  await until('the last write', () => phone.files.read('/data/data/com.apps.quorvel/end.xml'));
  expect(await keptReply('two.xml')).toBe('short');
});

test('A reply that could not be written is still there in this run', async () => {
  const phone = startPhone();
  // Without the plugin the write fails and the reply stays in memory, where it is found before any
  // file is sought.
  delete phone.plugins.Files;
  keepReply('failed.xml', 'kept');
  await until('the write', () => phone.calls.length);
  expect(await keptReply('failed.xml')).toBe('kept');
  await expect(keptReply('never.xml')).rejects.toThrow();
});

test('A copy keeps the bookmarks for the user who fetched it, and for no later one', async () => {
  startPhone();
  const list = '<record><bookmarkStatus>1</bookmarkStatus><id>7</id></record>';
  keepReply('marked.xml', list);
  expect(await keptReply('marked.xml')).toBe(list);
  // The marks are cut out on reading, once the copy's name is no longer among the user's own.
  forgetFormerUser();
  expect(await keptReply('marked.xml')).toBe('<record><id>7</id></record>');
});
