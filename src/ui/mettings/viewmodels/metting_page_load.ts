/*
 * Reads the current game night again from the repository and works out its standings, images and
 * plays for the store. The store supplies just the id; the row, its members, the plays and the
 * games are read afresh. All results are shown in a single call at the end, so an early return
 * leaves the store as it was.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { readComplexGames } from '#/lists/complex_games';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import { MettingState } from '#/models/metting_state';
import { PlaysModule } from '#/modules/plays_module';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  LoadComplexGamesCurrentMettingAction,
  LoadImagesCurrentMettingAction,
  LoadPlayersMettingCurrentMettingAction,
  LoadPlaysCurrentMettingAction,
  UpdateCurrentMettingAction,
} from '#/store/current_metting';
import { playTables, readPhotos } from '#/ui/widgets/plays/viewmodels/read_photos';

/** The game night as it is now, and what its plays add up to. */
export const readMetting = reading(
  ['Mettings', 'ComplexGame', ...playTables],
  async (app: App, show) => {
    const { store, repository } = app;
    const { metting: shown } = store.getState().currentMetting;
    if (!shown) return;
    const row = await repository.mettingsService.getMettingById(shown.id);
    if (!row) return closeGone(app, '/metting', shown.id);
    // These three reads don't depend on each other and run side by side. The photos wait for them
    // because they need the plays. readMembers takes and returns a list, hence the one-element
    // array and the nested brackets.
    const [[metting], plays, complexGames] = await Promise.all([
      readMembers(app, [row], MettingState.fromRepository),
      PlaysModule.getPlaysByMetting(app, row.id),
      readComplexGames(app),
    ]);
    const images = await readPhotos(app, plays);
    if (!metting) return;
    // Scores need all three results: who takes part, what was played, and the games the plays
    // belong to.
    const standings = PlaysCommons.getPlayersScore(metting.players, plays, complexGames);
    show(
      UpdateCurrentMettingAction(metting),
      LoadComplexGamesCurrentMettingAction(complexGames),
      LoadPlayersMettingCurrentMettingAction(standings),
      LoadImagesCurrentMettingAction(images),
      LoadPlaysCurrentMettingAction(plays),
    );
  },
);
