/*
 * Draws the form for logging a play as a wizard and keeps for itself only which step is open; the
 * play lives in the model. On opening, onInit fills in what is known, and the game picker comes up
 * by itself when there is no game yet. Choosing a game or a place goes to the model and sets
 * opened back to null, after which openStep finds the next step from the new state. hasBegun
 * decides whether the form is kept for the next start and how a scanned play is opened.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { nextPicture } from '#/app/next_picture';
import { useViewModel } from '#/app/use_view_model';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import { QRCode } from '#/models/qr_code';
import { GameStep } from '#/ui/plays_new/game_step';
import { LeagueStep } from '#/ui/plays_new/league_step';
import { PlayersStep } from '#/ui/plays_new/players_step';
import { chooseRandomGame } from '#/ui/plays_new/random_game';
import {
  fillInForm,
  isBegun,
  PlaysNewContainerViewModel,
  type PlaysNewModel,
} from '#/ui/plays_new/viewmodels/plays_new_container_view_model';
import { DayAndTime } from '#/ui/widgets/calendar/day_and_time';
import { CodeScannerDialog } from '#/ui/widgets/dialog/code_scanner_dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { useBegunPlay } from '#/ui/widgets/plays/begun_play';
import { LocationStep } from '#/ui/widgets/wizard/location_step';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { type Step, Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Logs a play, in as few taps as possible: each choice opens the next step that is still open. */
export function PlaysNewScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(PlaysNewContainerViewModel);
  const { game, dateTime, metting, onInit } = model;
  // useState holds on to the first values: model changes with each choice, and isBegun needs
  // something to compare it with.
  const [given] = useState({ game, dateTime });
  /** The step that the user has opened; null after a choice, which leads on by itself. */
  const [opened, setOpened] = useState<number | null>(null);
  // void keeps the promise from being returned, as React takes what an effect returns for its
  // cleanup.
  useEffect(() => void onInit(), [onInit]);

  const take = async (chosen: StoredGame | null) => {
    // A picker that was closed without a choice keeps the game and the open step.
    if (!chosen) return;
    await nextPicture();
    setOpened(null);
    void model.onGame(chosen);
  };
  const chooseGame = async () =>
    take(
      await navigator.push(GamesDialog, {
        searchInBGG: true,
        showOwnedInSubGames: true,
        topMessageOnSubGames: texts.text('owned_games_only'),
      }),
    );
  // At a game night, the user has just turned away from its picker.
  const askForGame = useEffectEvent(() => {
    // A resumed form does not ask either, even if it was closed before a game was chosen.
    if (!game && !metting && !model.isResumed) void chooseGame();
  });
  // Runs when the page first appears; as an effect event, askForGame does not belong in the
  // dependencies.
  useEffect(() => askForGame(), []);

  const hasBegun = isBegun(given, model);
  useBegunPlay(hasBegun);

  const steps = useSteps({
    ...model,
    onChooseGame: chooseGame,
    onChooseGameByLot: async () => take(await chooseRandomGame(app)),
    onLocation: location => {
      setOpened(null);
      return model.onLocation(location);
    },
    onNewLocation: location => {
      setOpened(null);
      return model.onNewLocation(location);
    },
  });

  const scan = async () => {
    const text = await navigator.push(CodeScannerDialog);
    if (text === null) return;
    const code = QRCode.toQRCode(text);
    if (!code) return showSnackbar(app, texts.text('no_play_in_code'), { error: true });
    // A play that has been begun here waits below.
    if (hasBegun) void navigator.push('/sharePlay', code);
    else void navigator.replace('/sharePlay', code);
  };
  // The ?? lets step 0, the day, be opened too. If the leagues go away while step 4 is open, five
  // steps become four and Math.min leads to step 3. A saved play replaces the form, so going back
  // does not return to it.
  return (
    <WizardScreen
      title={texts.text('new_play')}
      actions={
        <IconButton color="inherit" aria-label={texts.text('scan_play')} onClick={scan}>
          <Icon name="qr_code_scanner" />
        </IconButton>
      }
      isBegun={hasBegun}
      comesBack
      saveLabel="save"
      canSave={game !== null}
      isSaving={model.isAddingPlay}
      save={model.save}
      onSaved={play => navigator.replace('/play', play)}
      hint={
        metting
          ? texts.replaceText('adding_play_to_metting_msg', '%%METTING_NAME%%', metting.name)
          : missingHint(texts, { game: game === null })
      }
    >
      <Steps
        steps={steps}
        open={Math.min(opened ?? openStep(model), steps.length - 1)}
        onOpened={setOpened}
      />
    </WizardScreen>
  );
}

PlaysNewScreen.reads = [fillInForm];

/** The first one that waits for a choice. Only who names places is asked for one. */
function openStep({ game, location, lastLocation }: PlaysNewModel): number {
  // The numbers are positions in the array of useSteps. Without a game it is 1; with a game but no
  // place it is 2 if a last place is known, and otherwise 3, the players.
  if (!game) return 1;
  return location || !lastLocation ? 3 : 2;
}

type StepsModel = PlaysNewModel & { onChooseGame: () => void; onChooseGameByLot: () => void };

function useSteps(model: StepsModel): readonly Step[] {
  const { texts } = useApp();
  const { dateTime, game, location, players, leagues } = model;
  const nameOf = (chosen: { name: string } | null) =>
    chosen ? noInfoIfIsEmpty(texts, chosen.name) : texts.text('no_selected');
  // openStep counts on this order. The leagues come last, so they can be left out without moving
  // the other steps.
  const steps: Step[] = [
    {
      title: texts.text('day_play'),
      subtitle: getHumanDateTimeStringLang(texts, dateTime),
      content: <DayAndTime {...model} />,
    },
    {
      title: texts.text('game'),
      subtitle: nameOf(game),
      content: (
        <GameStep
          {...model}
          onChoose={model.onChooseGame}
          onChooseByLot={model.onChooseGameByLot}
        />
      ),
    },
    {
      title: texts.text('location'),
      subtitle: nameOf(location),
      content: <LocationStep {...model} />,
    },
    {
      title: texts.text('players'),
      subtitle: texts.replaceText('players_in_play', '0', players.length),
      content: <PlayersStep {...model} />,
    },
  ];
  if (leagues.length === 0) return steps;
  const chosen = leagues.find(({ selected }) => selected);
  return [
    ...steps,
    {
      title: texts.text('leagues'),
      subtitle:
        chosen?.league.name ?? texts.replaceText('there_are_leagues', '%items%', leagues.length),
      content: <LeagueStep {...model} />,
    },
  ];
}
