import { toInteger } from '#/extensions/int';
import type { PlayState } from '#/models/play_state';
import { type PlayerTexts, PlayTexts, type PlayVersion } from '#/models/play_texts';
import { isSameText } from '#/sync/texts';

/**
 * The local play as BGG would write it: people and places that were renamed only here have their names on BGG,
 * and texts that no column can hold, such as the score "7+3", are still there.
 */
export const versionOf = (play: PlayState, base: readonly PlayVersion[]): PlayVersion =>
  writtenAs(base.at(-1), PlayTexts.of(play));

/** The same for a version. `latest`: what BGG is known to say. */
export function writtenAs(latest: PlayVersion | undefined, own: PlayVersion): PlayVersion {
  if (!latest) return own;
  const players = own.players.map(player => {
    const known = latest.players.find(({ row }) => row === player.row);
    if (known?.person !== player.person) return player;
    return withTextsOf(player, known);
  });
  const { location, playdate } = latest.facts;
  const facts = {
    ...own.facts,
    ...(latest.place === own.place && { location }),
    ...(isSameText('playdate', playdate, own.facts.playdate) && { playdate }),
  };
  return { ...own, facts, players };
}

/** The player with the name that BGG has, and with texts there that no column here can hold. */
const withTextsOf = (
  player: PlayVersion['players'][number],
  { name, username, score, position }: PlayerTexts,
) => ({
  ...player,
  name,
  username,
  score: player.score || oddText(score),
  position: player.position || oddText(position),
});

/** BGG also takes a score like "7+3", which no column can hold. */
const oddText = (text: string): string => (toInteger(text) === null ? text : '');

/** What the columns of a play can hold of BGG's texts. */
export const toColumns = (facts: PlayVersion['facts']) => ({
  notes: facts.comments,
  length: toInteger(facts.length) ?? 0,
  quantity: toInteger(facts.quantity) ?? 1,
  incomplete: toInteger(facts.incomplete) ?? 0,
  noInStats: toInteger(facts.nowinstats) ?? 0,
});

/** The same for a result. */
export const toResult = ({ color, position, score, win }: PlayerTexts) => ({
  score: toInteger(score),
  winner: Number(win === '1'),
  color: color || null,
  seatOrder: toInteger(position) || null,
});
