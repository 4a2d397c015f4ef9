import { getStringDB, now } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import type { InfoPlayerSharePlay, QRCode } from '#/models/qr_code';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { New } from '#/models/repository/record';
import { isSameUser } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import { newPerson } from '#/modules/new_player';
import { readPlay } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { getOrAddGame } from '#/modules/stored_game';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { PlaysNewState } from '#/store/new_play';
import { noteNewPlay } from '#/sync/change_plays';
import { startSendingChanges } from '#/sync/start_sending';

type NewPlay = Partial<PlaysRepository> & Pick<PlaysRepository, 'playDate' | 'gameId'>;
type NewResult = Omit<New<PlayersPlaysRepository>, 'playId'>;

/** Stores the play of a filled-in form. */
export async function save(services: Services, form: PlaysNewState): Promise<PlayState | null> {
  const id = await services.repository.transaction(async tx => {
    const gameId = await findGame(tx, form);
    if (gameId === null) return null;
    await tx.pendingService.setPending('begunPlay', null);
    return addPlay(
      services,
      tx,
      {
        playDate: getStringDB(form.dateTime),
        gameId,
        locationId: form.location?.id ?? null,
        notes: firstNotes(services),
        mettingId: form.metting?.id ?? null,
        leagueId: form.league?.id ?? null,
        campaignId: form.campaign?.id ?? null,
        expansionBggIds: form.expansions.map(({ bggId }) => bggId).join(','),
      },
      resultsOf(form),
    );
  });
  return id === null ? null : uploadAndRead(services, id);
}

/** The game may have been merged with its double since it was chosen. */
async function findGame(
  { gamesService }: RepositoryService,
  { game }: PlaysNewState,
): Promise<number | null> {
  if (!game) return null;
  const row =
    (await gamesService.getGameById(game.id)) ??
    (GameState.hasBggId(game) ? await gamesService.getGameByBGGId(game.bggId) : null);
  return row?.id ?? null;
}

/** As long as nobody is marked as the winner, it is open who has won. */
function resultsOf({ useTeams, teams, players }: PlaysNewState): NewResult[] {
  const isOpen = !(useTeams ? teams : players).some(({ winner }) => winner);
  const toStored = (winner: boolean | null) => (isOpen ? null : Number(winner ?? false));
  if (!useTeams)
    return players.map(({ id, winner }) => ({ playerId: id, winner: toStored(winner) }));
  return teams.flatMap(({ team, players: members, winner }) =>
    members.map(({ id }) => ({ playerId: id, winner: toStored(winner), team })),
  );
}

/**
 * The same game with the same people at the same place, now, and for the game night that is under way.
 * The result is still open, and what was said of the old play stays there.
 */
export async function repeatPlay(
  services: Services,
  { id }: Pick<PlayState, 'id'>,
): Promise<PlayState | null> {
  const newId = await services.repository.transaction(async tx => {
    const play = await tx.playsService.getPlayById(id);
    if (!play) return null;
    const { gameId, locationId, online, expansionBggIds } = play;
    const results = await tx.playsService.getPlayerByPlayId(id);
    const mettings = await tx.mettingsService.getMettings();
    return addPlay(
      services,
      tx,
      {
        playDate: now(),
        gameId,
        locationId,
        online,
        expansionBggIds,
        notes: firstNotes(services),
        mettingId: mettings.find(({ active }) => active === 1)?.id ?? null,
      },
      results.map(({ playerId, seatOrder, color, team }) => ({ playerId, seatOrder, color, team })),
    );
  });
  return newId === null ? null : uploadAndRead(services, newId);
}

/**
 * Stores a play that came from another phone or from BGG, with the people that the user says they
 * are; the others are new players. Gives null, and raises no error, when that is not possible.
 */
export async function saveQrCode(
  services: Services,
  code: QRCode,
  players: readonly InfoPlayerSharePlay[],
  location: LocationState | null,
): Promise<PlayState | null> {
  try {
    const playDate = getDateTime(code.playDate);
    const game = playDate && (await getOrAddGame(services, code.gameBggId));
    if (!game) return null;
    const { noteCopies } = await import('#/sync/restored_changes');
    const id = await services.repository.transaction(async tx => {
      const playId = await addPlay(
        services,
        tx,
        {
          playDate,
          gameId: game.id,
          locationId: location?.id ?? null,
          online: Number(code.online),
          length: code.length && Math.max(code.length, 0),
          incomplete: Number(code.incomplete ?? false),
          quantity: Math.max(code.quantity ?? 1, 1),
        },
        await addNewPlayers(tx, players),
      );
      // BGG also gets it from the other phone.
      if (isSameUser(code.account, getBGGUser(services)?.username)) {
        await noteCopies(tx, { only: playId });
      }
      return playId;
    });
    return await uploadAndRead(services, id);
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    return null;
  }
}

async function addNewPlayers(
  { playersService }: RepositoryService,
  players: readonly InfoPlayerSharePlay[],
): Promise<NewResult[]> {
  const results: NewResult[] = [];
  const people: PlayerRepository[] = await playersService.getPlayers();
  const add = (name: string) => {
    const person = newPerson(name, null, people);
    people.push(person);
    return playersService.addPlayer(person);
  };
  const isOpen = !players.some(({ qrPlayer }) => qrPlayer.winner);
  for (const { qrPlayer, player } of players) {
    const { name, score, winner, startPlayer, color } = qrPlayer;
    results.push({
      playerId: player?.id ?? (await add(name)),
      score,
      winner: winner === null && isOpen ? null : Number(winner ?? false),
      startPlayer: Number(startPlayer ?? false),
      color,
      seatOrder: results.length + 1,
    });
  }
  return results;
}

const firstNotes = ({ store }: Services): string =>
  store.getState().preferences.addTagInCommentInPlay ? '#Ludorin' : '';

/** For a transaction: a play without its players would be saved again by its user. */
async function addPlay(
  services: Services,
  tx: RepositoryService,
  play: NewPlay,
  results: readonly NewResult[],
): Promise<number> {
  const { playsService, mettingsService } = tx;
  const playId = await playsService.addPlay({ notes: '', online: 0, quantity: 1, ...play });
  if (play.mettingId) await mettingsService.updateMettingGame(play.mettingId, play.gameId);
  for (const result of results) {
    await playsService.addPlayerPlay({ ...result, playId });
  }
  await noteNewPlay(services, tx, playId);
  return playId;
}

/** Gives the play as it is now. BGG gets it afterwards. */
async function uploadAndRead(services: Services, id: number): Promise<PlayState | null> {
  startSendingChanges(services);
  return readPlay(services.repository, id);
}
