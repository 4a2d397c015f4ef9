/*
 * Runs overlapping writes of begun notes against a test application and checks what can be read
 * afterwards, first for one owner and then for two.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { keepBegunNotes, type NotesOwner, readBegunNotes } from './begun_notes';

const game: NotesOwner = { kind: 'begunGameNotes', id: 1 };
const play: NotesOwner = { kind: 'begunPlayNotes', id: 1 };

test('what was typed last is kept, and nothing once it is saved', async () => {
  const app = await testApp();
  const type = (of: NotesOwner, text: string) => keepBegunNotes(app, of, { before: '', text });
  await Promise.all([type(game, 'A'), type(game, 'A d'), type(game, 'A die is missing')]);
  expect(await readBegunNotes(app, game)).toEqual({ before: '', text: 'A die is missing' });

  // The next editor may open while the disk is still busy with the last one.
  await Promise.all([keepBegunNotes(app, game, null), type(play, 'It rained')]);
  // null is stored even if a newer text has come in since, so the play's text cannot keep the
  // game's entry alive.
  expect(await readBegunNotes(app, game)).toBeNull();
  expect(await readBegunNotes(app, play)).toEqual({ before: '', text: 'It rained' });
});
