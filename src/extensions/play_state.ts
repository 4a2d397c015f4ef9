/*
 * Builds the text with which a single play is shared. The result of the owner decides between the
 * message of a win and that of a play, and whether a score is told; shareText completes the
 * sentence, and the link to the game may follow at the very end.
 */
import { getHumanDateStringLang } from '#/extensions/date_time';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { ResData } from '#/res/res_data';

export function getShareText(
  texts: BoardGamesLocalizations,
  play: PlayState,
  owner: PlayerState | null,
  addBGGLink: boolean,
): string {
  const { game, players } = play;
  // Without an owner, or with one who was not at the table, nothing is found and the play is told
  // as not won.
  const result = players.find(({ player }) => player.id === owner?.id);
  const won = result?.winner ?? false;
  const message = texts.replaceSomeText(won ? 'share_won_msg' : 'share_played_msg', {
    '%%DATE%%': getHumanDateStringLang(texts, play.playDate, { useToday: false, addYear: false }),
    '%%GAME%%': game.name,
  });
  const company =
    players.length > 1
      ? ` ${texts.replaceText('share_player_msg', '%%PLAYERS%%', players.length)}`
      : '';
  // The score goes along only with a win. A score of 0 is kept, as ?? replaces just null and
  // undefined.
  const text = shareText(texts, message + company, won ? (result?.score ?? null) : null);
  // A bggId of 0 counts as none, so no link is added even when one is asked for.
  return addBGGLink && game.bggId ? `${text} ${ResData.bggGamePage}${game.bggId}` : text;
}
