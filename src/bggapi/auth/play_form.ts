/*
 * Turns a play and its texts into the flat fields of one form, and builds the form that deletes a
 * play. Each player adds fields with an index in their names, which are merged behind those of the
 * play.
 */
import { type Form, form } from '#/bggapi/auth/form';
import type { PlayState } from '#/models/play_state';
import type { PlayerTexts, PlayTexts } from '#/models/play_texts';

/**
 * A play that BGG knows already is replaced, another one is added to the user's log. The texts may
 * be others than those of the play where BGG knows more.
 */
export function playForm(
  { bggPlayId }: Pick<PlayState, 'bggPlayId'>,
  { facts, players }: PlayTexts,
): Form {
  // `|| null` makes `form` leave out empty texts and zeros: a length of 0 is not sent. `quantity`
  // and `incomplete` go without it, so that 0 and false arrive as "0".
  return {
    ...form({
      ajax: 1,
      objecttype: 'thing',
      version: 2,
      action: 'save',
      objectid: facts.objectid,
      playdate: facts.playdate,
      dateinput: facts.playdate,
      length: facts.length || null,
      location: facts.location || null,
      quantity: facts.quantity,
      incomplete: facts.incomplete,
      comments: facts.comments || null,
      nowinstats: facts.nowinstats,
      playid: bggPlayId || null,
    }),
    ...Object.assign({}, ...players.map(playerFields)),
  };
}

/**
 * The index keeps players apart when the fields are merged: the second one gets
 * `players[1][name]`. With equal names, the last player would overwrite the others.
 */
const playerFields = (player: PlayerTexts, index: number): Form =>
  form({
    [`players[${index}][playerid]`]: `player_${index}`,
    [`players[${index}][name]`]: player.name,
    [`players[${index}][username]`]: player.username || null,
    [`players[${index}][color]`]: player.color || null,
    [`players[${index}][position]`]: player.position || null,
    [`players[${index}][score]`]: player.score || null,
    [`players[${index}][win]`]: player.win,
    [`players[${index}][rating]`]: player.rating || null,
    [`players[${index}][new]`]: player.new || null,
  });

export const deletePlayForm = (bggPlayId: number): Form =>
  form({ ajax: 1, action: 'delete', playid: bggPlayId, finalize: 1 });
