/*
 * Leads the user from the choice of a kind of challenge to the matching form. A plain type goes
 * straight to its form, while a template may first ask for a player, a game or a mechanic and is
 * then filled in. Going back in a dialog ends the whole run without opening anything. After the
 * slow steps both paths ask whether the form is still wanted before they navigate.
 */
import type { App } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { newChallengeState } from '#/extensions/challenge_type';
import type { TemplateChoices } from '#/extensions/template_local_challenge';
import { updateHIndexMe } from '#/lists/players';
import type { ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { ChallengeModule } from '#/modules/challenge_module';
import { ChallengeRegionDialog } from '#/ui/challenges/challenge_region_dialog';
import { MechanicsDialog } from '#/ui/challenges/mechanics_dialog';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { PlayersDialog } from '#/ui/widgets/players/players_dialog';

/** Lets the user choose what kind of challenge it is to be, and opens its form. */
export async function addChallenge(app: App): Promise<void> {
  if (!app.store.getState().me) {
    showSnackbar(app, app.texts.text('challengue_me_player_no_selected_msg'), { error: true });
    return;
  }
  const kind = await app.navigator.push(ChallengeRegionDialog);
  if (!kind) return;
  // The dialog answers with an object that has either a type or a template, so the key alone tells
  // which path to take.
  if ('type' in kind) await startChallenge(app, kind.type);
  else await startTemplate(app, kind.template);
}

async function startChallenge(app: App, type: ChallengeType): Promise<void> {
  // Has to be created before the wait, as it is asked afterwards whether the user is still in the
  // same place.
  const isWanted = stillHere(app);
  if (type === 'NEXT_H_INDEX') await updateHIndexMe(app);
  // Read after the update, so that a NEXT_H_INDEX challenge starts from the refreshed value; the
  // other types take what the store holds.
  const { hIndexMePlayer } = app.store.getState().players;
  if (isWanted()) {
    void app.navigator.push('/new-challenge', newChallengeState(type, 'LOCAL', hIndexMePlayer));
  }
}

async function startTemplate(app: App, template: TemplateLocalChallenge): Promise<void> {
  const chosen = await choose(app, template);
  if (!chosen) return;
  // Created only after the dialogs have been answered, so it covers just the time that filling in
  // the template takes.
  const isWanted = stillHere(app);
  const form = await ChallengeModule.fillTemplate(app, template, chosen);
  if (isWanted()) void app.navigator.push('/new-challenge-template', form);
}

/** Asks for the choices that a template leaves to the user; null when they go back. */
async function choose(
  { navigator, store }: App,
  template: TemplateLocalChallenge,
): Promise<Partial<TemplateChoices> | null> {
  switch (template) {
    case 'PLAY_WITH_BBF': {
      const player = await navigator.push(PlayersDialog, { except: store.getState().me });
      // A dialog that was left gives a falsy value, which passes through as it is and makes
      // startTemplate stop.
      return player && { player };
    }
    case 'SEVEN_PLAYS': {
      const game = await navigator.push(GamesDialog, {});
      return game && { games: [game] };
    }
    case 'BY_MECHANIC': {
      const mechanic = await navigator.push(MechanicsDialog);
      return mechanic && { games: mechanic.games, mechanic: mechanic.name };
    }
    default:
      // An empty object means that there is nothing to ask; unlike null it is truthy, so the
      // template is still filled in.
      return {};
  }
}
