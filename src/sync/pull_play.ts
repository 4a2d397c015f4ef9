import { dequal } from 'dequal';
import { getDateStringDB, readPlayDate } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { type PlayerTexts, PlayTexts, type PlayVersion } from '#/models/play_texts';
import type { History } from '#/models/repository/bgg_change_repository';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import { findOrAddLocation } from '#/modules/locations';
import { readPlay } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { type MergedPlayer, mergePlay, textsOf } from '#/sync/merge';
import type { People } from '#/sync/people';
import { isSameText, type Texts } from '#/sync/texts';

/**
 * The local play as BGG would write it: people and places that were renamed only here have their names on BGG,
 * and texts that no column can hold, such as the score "7+3", are still there.
 */
export function versionOf(play: PlayState, base: readonly PlayVersion[]): PlayVersion {
  const own = PlayTexts.of(play);
  const latest = base.at(-1);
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
    ...(isSameText('playdate', readPlayDate(playdate), own.facts.playdate) && { playdate }),
  };
  return { ...own, facts, players };
}

/**
 * For a transaction: merges what BGG says of a play into the log. `texts` are what both sides are to say,
 * and `history` has what BGG is known to say by now.
 */
export async function pullPlay(
  tx: RepositoryService,
  play: PlayState,
  remote: PlayTexts,
  history: History<PlayVersion>,
  people: People,
): Promise<Readonly<{ texts: PlayTexts; local: PlayVersion; history: History<PlayVersion> }>> {
  const { base, unanswered } = history;
  const before = versionOf(play, base);
  const merged = mergePlay(remote, before, history, people.namesOf);
  const { rows, ...results } = await storePlayers(tx, play, merged.players, people);
  const areFactsNew = await storeFacts(tx, play, before.facts, merged.facts);
  const isNew = areFactsNew || results.areNew;
  const now = PlayTexts.of((isNew ? await readPlay(tx, play.id) : null) ?? play);

  const latest = base.at(-1);
  const players = merged.players.flatMap(({ texts, remote }, index) => {
    const own = now.players.find(({ row }) => row === rows[index]);
    return own ? { own: withTextsOf(own, texts), remote } : [];
  });
  const local = {
    ...now,
    facts: { ...now.facts, location: merged.facts.location },
    players: players.map(({ own }) => own),
  };
  const listed = players.flatMap(({ own, remote }) => {
    const versions = base.flatMap(
      ({ players }) => players.find(({ row }) => row === own.row) ?? [],
    );
    const known = versions.at(-1);
    if (!remote) return known ?? [];
    const { person } = isSameText('name', own.name, remote.name) ? own : (known ?? own);
    const texts = agree(remote, textsOf(own), versions.map(textsOf)) as PlayerTexts;
    return { ...texts, row: own.row, person };
  });
  const left = latest?.players.filter(({ row }) => merged.left.includes(row)) ?? [];
  const isSamePlace = isSameText('location', local.facts.location, remote.facts.location);
  const fetched: PlayVersion = {
    facts: agree(
      remote.facts,
      local.facts,
      base.map(({ facts }) => facts),
    ) as PlayTexts['facts'],
    place: isSamePlace ? local.place : (latest?.place ?? null),
    players: [...listed, ...left],
  };
  return {
    texts: {
      facts: merged.facts,
      players: merged.players.map(({ texts }) => texts as PlayerTexts),
    },
    local,
    history: { base: dequal(latest, fetched) ? base : [...base, fetched], unanswered },
  };
}

/** The player with the name that BGG has, and with texts there that no column here can hold. */
const withTextsOf = (
  player: PlayVersion['players'][number],
  { name, username, score = '', position = '' }: Partial<PlayerTexts>,
) => ({
  ...player,
  name: name ?? player.name,
  username: username ?? player.username,
  score: player.score || oddText(score),
  position: player.position || oddText(position),
});

/** BGG's present texts, as this device writes them. Older texts are ignored, as BGG's lists lag behind. */
const agree = (remote: Texts, local: Texts, base: readonly Texts[]): Texts =>
  Object.fromEntries(
    Object.entries(local).map(([name, text]) => {
      const latest = base.at(-1)?.[name];
      const there = remote[name] ?? latest;
      if (isSameText(name, there, text)) return [name, text];
      const isNews = base.every(version => !isSameText(name, there, version[name]));
      return [name, isNews ? there : latest];
    }),
  );

type Facts = PlayTexts['facts'];

async function storeFacts(
  tx: RepositoryService,
  play: PlayState,
  before: Facts,
  merged: Facts,
): Promise<boolean> {
  const changes: { -readonly [Column in keyof PlaysRepository]?: PlaysRepository[Column] } = {};
  for (const [name, text] of Object.entries(merged)) {
    // Line breaks count here, so that both sides get the same ones.
    if (name === 'comments' && text !== before.comments) changes.notes = text;
    if (isSameText(name, before[name as keyof Facts], text) || name === 'comments') continue;
    if (name === 'playdate') {
      const day = getDateStringDB(readPlayDate(text));
      changes.playDate = day + play.playDate.slice(day.length);
    } else if (name === 'location') changes.locationId = await findOrAddLocation(tx, text);
    else if (name === 'objectid') {
      const game = await tx.gamesService.getGameByBGGId(Number(text));
      if (game) changes.gameId = game.id;
    } else if (isWhole(text)) changes[columnOf[name as keyof typeof columnOf]] = Number(text);
  }
  if (Object.keys(changes).length === 0) return false;
  await tx.importService.updatePlays([[play.id, changes]]);
  return true;
}

const columnOf = {
  length: 'length',
  quantity: 'quantity',
  incomplete: 'incomplete',
  nowinstats: 'noInStats',
} as const;

/** BGG also takes a score like "7+3", which no column can hold. */
const isWhole = (text: string): boolean => /^-?\d+$/.test(text);
const oddText = (text: string): string => (isWhole(text) ? '' : text);

/** Returns the row of each player. Results of other players are deleted. */
async function storePlayers(
  tx: RepositoryService,
  play: PlayState,
  merged: readonly MergedPlayer[],
  people: People,
): Promise<Readonly<{ rows: readonly number[]; areNew: boolean }>> {
  // If the log knows the new name, it belongs to another person. If not, the same person was renamed.
  const isRenamed = ({ local, texts }: MergedPlayer) =>
    local !== null && !isSameText('name', local.name, texts.name);
  const seated = merged.flatMap(player =>
    player.local && !isRenamed(player) ? player.local.person : [],
  );
  const renamed = people.find(
    merged.filter(isRenamed).map(({ texts }) => texts),
    seated,
  );
  const personOf = (player: MergedPlayer) =>
    (isRenamed(player) && renamed(player.texts)?.id) || player.local?.person;
  const newcomers = merged.flatMap(({ local, texts }) => (local ? [] : texts));
  const added = await people.findOrAdd(
    newcomers,
    merged.flatMap(player => personOf(player) ?? []),
  );

  const rows: number[] = [];
  const changes: [number, Partial<PlayersPlaysRepository>][] = [];
  for (const player of merged) {
    const { local, texts } = player;
    const playerId = personOf(player) ?? added(texts).id;
    const values = { ...getChangedResult(texts, local), playerId };
    if (!local) {
      rows.push(await tx.playsService.addPlayerPlay({ ...noResult, ...values, playId: play.id }));
      continue;
    }
    rows.push(local.row);
    if (Object.keys(values).length > 1 || playerId !== local.person)
      changes.push([local.row, values]);
  }
  const gone = play.players.filter(({ id }) => !rows.includes(id));
  if (changes.length > 0) await tx.importService.updateResults(changes);
  for (const { id } of gone) await tx.playsService.deletePlayersPlaysById(id);
  return { rows, areNew: changes.length + gone.length + newcomers.length > 0 };
}

const noResult = {
  id: null,
  score: null,
  winner: 0,
  startPlayer: null,
  seatOrder: null,
  color: null,
  team: null,
};

function getChangedResult(
  { color, position, score, win }: PlayerTexts,
  local: Partial<PlayerTexts> | null,
): Partial<PlayersPlaysRepository> {
  const isNew = (name: keyof PlayerTexts, text: string | undefined) =>
    text !== undefined && (!local || !isSameText(name, text, local[name]));
  return {
    ...(isNew('score', score) && { score: isWhole(score) ? Number(score) : null }),
    ...(isNew('win', win) && { winner: Number(win === '1') }),
    ...(isNew('color', color) && { color: color || null }),
    ...(isNew('position', position) && { seatOrder: Number(position) || null }),
  };
}
