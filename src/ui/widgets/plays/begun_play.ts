import { useContext, useEffect, useRef } from 'react';
import { type App, useApp } from '#/app/app';
import { EntryIdContext, notOnStack, useIsOnTop } from '#/app/entry';
import { LocationState } from '#/models/location_state';
import { PlayerState } from '#/models/player_state';
import { getLocationsByName, inShort } from '#/modules/locations';
import { getFormerPlayers } from '#/modules/merge_players';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { PlaysNewState } from '#/store/new_play';

/** Increase it whenever a record in the form changes its shape. */
const FORMAT = 1;

/**
 * Keeps a form that has been begun for the next start: a game takes hours, and phones end what nobody
 * looks at. Saving the play deletes it together with that.
 */
export function useBegunPlay(isBegun: boolean): void {
  const { store, repository } = useApp();
  const { pendingService } = repository;
  const isGotReady = useContext(EntryIdContext) === notOnStack;
  const isKept = useRef(false);
  const keep = (text: string | null) => {
    if (text === null && !isKept.current) return;
    isKept.current = text !== null;
    pendingService.setPending('begunPlay', text).catch(LogsModule.logErrorToDataBase);
  };
  // Saving does not count as a change: its end would store the deleted form again.
  const form = { ...store.getState().newPlay, isAddingPlay: false, isResumed: true };
  const text = isBegun && !isGotReady ? JSON.stringify({ format: FORMAT, form }) : null;
  // A play that was logged above it has taken the note with it.
  const isOnTop = useIsOnTop();
  useEffect(() => {
    if (isOnTop || text === null) keep(text);
  }, [text, isOnTop]);
  useEffect(() => () => keep(null), []);
}

/** At the start, before the form of another play takes the note. */
export const keepBegunPlay = ({ repository }: App) =>
  repository.pendingService.movePending('begunPlay', 'waitingPlay');

/** A form over which the application was closed, once. It goes on waiting if it is not wanted any more. */
export async function takeWaitingPlay(
  { repository }: App,
  isWanted: () => boolean,
): Promise<PlaysNewState | null> {
  const { pendingService } = repository;
  const [text] = await pendingService.getPending('waitingPlay');
  if (text === undefined || !isWanted()) return null;
  // The phone may end the application again before the form is there.
  pendingService.movePending('waitingPlay', 'begunPlay', text).catch(LogsModule.logErrorToDataBase);
  const { format, form } = JSON.parse(text);
  return format === FORMAT ? readAgain(repository, { ...PlaysNewState.init(), ...form }) : null;
}

/** Since the form was begun, its people and its place may have been renamed, merged or deleted. */
async function readAgain(
  repository: RepositoryService,
  form: PlaysNewState,
): Promise<PlaysNewState> {
  const people = await repository.playersService.getAllPlayers();
  const former = await getFormerPlayers(repository, people);
  const find = (player: PlayerState): PlayerState[] => {
    const id =
      people.find(each => each.id === player.id)?.id ??
      former.find(({ name }) => name === player.name)?.id;
    const row = people.find(each => each.id === id);
    return row ? [{ ...PlayerState.fromRepository(row), winner: player.winner }] : [];
  };
  const findAll = (players: readonly PlayerState[]) => {
    const found = players.flatMap(find);
    // Two of them may be one person now, but there can be several guests.
    return found.filter(
      ({ id, isAnonymous, isAutoma }, index) =>
        isAnonymous || isAutoma || found.findIndex(each => each.id === id) === index,
    );
  };
  const { location } = form;
  const places = await getLocationsByName(repository);
  const place =
    location &&
    ([...places.values()].find(({ id }) => id === location.id) ??
      places.get(inShort(location.name)));
  return {
    ...form,
    players: findAll(form.players),
    teams: form.teams.map(team => ({ ...team, players: findAll(team.players) })),
    location: place ? LocationState.fromRepository(place) : null,
  };
}
