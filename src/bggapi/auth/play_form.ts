import { type Form, form } from '#/bggapi/auth/form';
import { getStringDB } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';

/** A play that BGG knows already is replaced, another one is added to the user's log. */
export function playForm(play: PlayState): Form {
  const date = getStringDB(play.playDate);
  return {
    ...form({
      ajax: 1,
      objecttype: 'thing',
      version: 2,
      action: 'save',
      objectid: play.game.bggId,
      playdate: date,
      dateinput: date,
      length: play.length,
      location: play.location?.name,
      quantity: play.quantity,
      incomplete: play.incomplete,
      comments: play.notes,
      nowinstats: play.noInStats,
      playid: play.bggPlayId || null,
    }),
    ...Object.assign({}, ...play.players.map(playerFields)),
  };
}

const playerFields = (result: PlayersPlaysState, index: number): Form =>
  form({
    [`players[${index}][playerid]`]: `player_${index}`,
    [`players[${index}][name]`]: PlayerState.getSharedName(result.player),
    [`players[${index}][username]`]: result.player.bggUsername,
    [`players[${index}][color]`]: result.color,
    [`players[${index}][position]`]: result.seatOrder,
    [`players[${index}][score]`]: result.score,
    [`players[${index}][win]`]: result.winner ?? false,
  });

export const deletePlayForm = (bggPlayId: number): Form =>
  form({ ajax: 1, action: 'delete', playid: bggPlayId, finalize: 1 });
