import type { PlayerRef, PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { getMergedPlayers } from '#/modules/merge_players';
import { newPerson } from '#/modules/new_player';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

type Find = (player: PlayerRef) => Stored<PlayerRepository>;

/** Adds the people of these plays whom the log does not know, and gives who is who. */
export async function importPlayers(services: Services, plays: readonly PlayRef[]): Promise<Find> {
  const { playersService, importService } = services.repository;
  const anonymous = await playersService.getAnonymousPlayer();
  const automa = await playersService.getAutomaPlayer();
  /** The names under which the upload sends these two. */
  const special = (player: PlayerRef) => {
    const name = player.name.toLowerCase();
    if (name === 'anonymous player' || (name === '' && player.username === '')) return anonymous;
    return name === 'automa' ? automa : undefined;
  };

  const players = distinct(plays.flatMap(play => play.players)).filter(player => !special(player));
  const getPeople = async () => {
    const rows = await playersService.getPlayers();
    return [...rows, ...(await getMergedPlayers(services, rows))];
  };
  const people: PlayerRepository[] = await getPeople();
  const unknown: PlayerRepository[] = [];
  for (const player of players) {
    if (people.some(person => isSame(person, player))) continue;
    const person = newPerson(player.name || player.username, player.username, people);
    people.push(person);
    unknown.push(person);
  }
  LogsModule.logWarnToSync(`players: ${players.length} - new: ${unknown.length}`);
  await importService.addPlayers(unknown);

  const rows = await getPeople();
  const found = new Map(
    players.map(player => [keyOf(player), rows.find(person => isSame(person, player))]),
  );
  return player => special(player) ?? found.get(keyOf(player)) ?? anonymous;
}

/**
 * Two people may have one name: then their user names tell them apart, if both are known. To BGG,
 * "Demo" and "demo" are one user.
 */
const isSame = (person: PlayerRepository, player: PlayerRef): boolean =>
  person.bggUsername && player.username
    ? person.bggUsername.toLowerCase() === player.username.toLowerCase()
    : person.name === player.name;

const keyOf = ({ name, username }: PlayerRef): string => JSON.stringify([name, username]);

const distinct = (players: readonly PlayerRef[]): PlayerRef[] => [
  ...new Map(players.map(player => [keyOf(player), player])).values(),
];
