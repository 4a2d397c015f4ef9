/*
 * Looks up what a received play means in this log, lets the user correct its people and place, and
 * saves it. The operations share the `sharePlay` part of the store: `onLoad` takes the code from
 * there, and its four lookups each dispatch their own result. `save` reads the same state again
 * when it is called, so it takes every correction made until then. The code has to be in the store
 * first; without it, `onLoad` and `save` end with null.
 */
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { time000 } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import { type Problem, problemOf } from '#/lists/ask_bgg';
import { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { QRCode, QRCodePlayer } from '#/models/qr_code';
import type { Draft } from '#/models/repository/record';
import { EitherRef } from '#/models/responses/either_ref';
import { createLocation, getLocationsByName, inShort } from '#/modules/locations';
import { getFormerPlayers } from '#/modules/merge_players';
import { PlaysModule } from '#/modules/plays_module';
import { downloadGame } from '#/modules/stored_game';
import { ResColors } from '#/res/res_colors';
import type { AppState } from '#/store/app_state';
import {
  SharePlayAddingAction,
  SharePlayGameAction,
  SharePlayIsLoggedAction,
  SharePlayLoadingAction,
  SharePlayLocationAction,
  SharePlaySelectedPlayersAction,
} from '#/store/share_play';
import { matchPlayers } from '#/ui/share_play/viewmodels/match_players';

/**
 * Sorted, so the order of the players does not matter, and without names, as these may differ
 * between phones. A winner with 12 and a loser with 9 give "12 true,9 false" either way round; a
 * missing `winner` counts as false.
 */
const resultsOf = (players: readonly Pick<QRCodePlayer, 'score' | 'winner'>[]): string =>
  players
    .map(({ score, winner }) => `${score} ${winner ?? false}`)
    .sort()
    .join();

/** Brings a play from another phone into the log. */
export const SharePlayContainerViewModel = {
  select: ({ sharePlay }: AppState) => sharePlay,

  operations(app: App) {
    const { store, repository } = app;
    const received = () => store.getState().sharePlay;

    /** Only a play that is saved brings an unknown game into the log. */
    async function loadGame(bggId: number): Promise<Problem> {
      // The log is asked first, so a game that it holds needs no download.
      const row = await repository.gamesService.getGameByBGGId(bggId);
      const found = row ? EitherRef.item(row) : await downloadGame(app, bggId);
      if (EitherRef.hasErrors(found)) {
        const isUnknown = found.error.kind === 'NOT_THERE';
        return isUnknown ? 'game_of_play_not_on_bgg' : problemOf(found.error);
      }
      // The game goes to the store only; null then means that there was no problem.
      store.dispatch(SharePlayGameAction(GameState.fromRepository(found.item)));
      return null;
    }

    // A game that is not in the log has no plays there, which gives false. The answer is
    // dispatched in both cases, so that an earlier true does not stay.
    async function findLogged(code: QRCode): Promise<void> {
      const game = await repository.gamesService.getGameByBGGId(code.gameBggId);
      const plays = game ? await PlaysModule.getPlaysByGame(app, game.id) : [];
      // Brings the date of the code into the form that plays have: "2024-03-02 20:00:00.000" has
      // to equal a stored "2024-03-02 20:00:00". A stored midnight of that day counts too, but
      // only with equal results.
      const time = getDateTime(code.playDate);
      // BGG knows only the day of what it brought here.
      const isSame = ({ playDate, players }: PlayState) =>
        playDate === time ||
        (time && playDate === time000(time) && resultsOf(players) === resultsOf(code.players));
      store.dispatch(SharePlayIsLoggedAction(plays.some(isSame)));
    }

    async function loadLocation(name: string): Promise<void> {
      // Both sides are compared in their short form, so " home" finds Home. Without a match the
      // location in the store stays as it is.
      const row = (await getLocationsByName(repository)).get(inShort(name));
      if (row) store.dispatch(SharePlayLocationAction(LocationState.fromRepository(row)));
    }

    async function loadPlayers(): Promise<void> {
      const { playersService } = repository;
      const special = [
        await playersService.getAnonymousPlayer(),
        await playersService.getAutomaPlayer(),
      ].map(PlayerState.fromRepository);
      const rows = await playersService.getPlayers();
      const players = rows.map(PlayerState.fromRepository);
      // Other phones know them by their former names.
      const aliases = (await getFormerPlayers(repository, rows)).map(PlayerState.fromRepository);
      const people = received().qrCode?.players ?? [];
      // The order matters: `matchPlayers` takes the first entry of an id as the present one, so
      // the former names have to come last. With Anastasia before her alias Ana, a received Ana
      // becomes Anastasia.
      store.dispatch(
        SharePlaySelectedPlayersAction(matchPlayers(people, [...special, ...players, ...aliases])),
      );
    }

    const onNewLocation = async (location: Draft<LocationState>): Promise<void> => {
      store.dispatch(SharePlayLocationAction(await createLocation(app, location)));
    };

    return {
      async onLoad(): Promise<Problem> {
        const { qrCode } = received();
        if (!qrCode) return null;
        store.dispatch(SharePlayLoadingAction(true));
        try {
          // The lookups do not need each other and run side by side. Only the game can report a
          // problem; an unknown place or player is simply left open for the user.
          const [problem] = await Promise.all([
            loadGame(qrCode.gameBggId),
            qrCode.location ? loadLocation(qrCode.location) : null,
            loadPlayers(),
            findLogged(qrCode),
          ]);
          return problem;
        } finally {
          // Also runs when a lookup throws, so the page does not stay in its loading state.
          store.dispatch(SharePlayLoadingAction(false));
        }
      },

      /** Says who somebody is; false when that player is at the table already. */
      onChangePlayer(position: number, player: PlayerState): boolean {
        const { selectedPlayers } = received();
        // All positions are checked, the one to be changed included: choosing again who sits there
        // gives false and changes nothing.
        if (selectedPlayers.some(each => each.player?.id === player.id)) return false;
        store.dispatch(
          SharePlaySelectedPlayersAction(
            selectedPlayers.map((each, index) => (index === position ? { ...each, player } : each)),
          ),
        );
        return true;
      },

      onLocation: (location: LocationState | null) =>
        store.dispatch(SharePlayLocationAction(location)),
      onNewLocation,
      // The draft has no id yet; the store gets what `createLocation` returns, not this draft.
      onCreateLocation: (name: string) =>
        onNewLocation({ id: null, name, color: ResColors.getRandomColor(), countPlays: null }),

      /** null when it could not be saved. */
      save: oneAtATime(
        async (): Promise<PlayState | null> => {
          // Read at the time of the call, not when the page was loaded. A call during a running
          // save does not get here and yields undefined.
          const { qrCode, selectedPlayers, location } = received();
          return qrCode && PlaysModule.saveQrCode(app, qrCode, selectedPlayers, location);
        },
        isSaving => store.dispatch(SharePlayAddingAction(isSaving)),
      ),
    };
  },
};

export type SharePlayModel = ReturnType<typeof SharePlayContainerViewModel.select> &
  ReturnType<typeof SharePlayContainerViewModel.operations>;
