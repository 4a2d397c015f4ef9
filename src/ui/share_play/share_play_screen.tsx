/*
 * Leads a received play through a check of its location and players before it is saved.
 * SharePlayScreen has it loaded and shows ReceivedPlay once the code and the game are there;
 * ReceivedSteps builds the two steps. The view model owns the data, while the components keep just
 * the state of the view: what was found at first and which step is open.
 */
import { useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import type { QRCode } from '#/models/qr_code';
import { ReceivedPlayers } from '#/ui/share_play/received_players';
import css from '#/ui/share_play/share_play_screen.module.css';
import {
  SharePlayContainerViewModel,
  type SharePlayModel,
} from '#/ui/share_play/viewmodels/share_play_container_view_model';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { ChosenGame } from '#/ui/widgets/games/chosen_game';
import { LocationStep } from '#/ui/widgets/wizard/location_step';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Checks who and where the play of another phone was before it joins the log. */
export function SharePlayScreen() {
  const texts = useTexts();
  const model = useViewModel(SharePlayContainerViewModel);
  const { qrCode, game, loading, onLoad } = model;
  // Without a code or a game the loading frame stays, even when loading is over. ReceivedPlay is
  // therefore mounted with the data in place, which matters because it remembers the values of its
  // first render.
  return !loading && qrCode && game ? (
    <ReceivedPlay model={model} code={qrCode} game={game} />
  ) : (
    <Screen title={texts.text('new_play')}>
      <Loaded isLoaded={false} load={onLoad}>
        {null}
      </Loaded>
    </Screen>
  );
}

type Props = { model: SharePlayModel; code: QRCode; game: GameState };

function ReceivedPlay({ model, code, game }: Props) {
  const { navigator, texts } = useApp();
  const { location, selectedPlayers } = model;
  // A code without a quantity counts as one play. A quantity of 1 adds nothing after the date, and
  // 3 adds ×3.
  const quantity = code.quantity ?? 1;
  // useState ignores its argument after the first render, so found keeps the values from the
  // start. isBegun compares by reference: a new selectedPlayers array counts as a change even with
  // the same players in it.
  const [found] = useState({ location, selectedPlayers });
  return (
    <WizardScreen
      title={texts.text('new_play')}
      // The code can be scanned again, but not what the user has said about it.
      isBegun={location !== found.location || selectedPlayers !== found.selectedPlayers}
      saveLabel="save"
      canSave
      isSaving={model.adding}
      save={model.save}
      onSaved={play => navigator.replace('/play', play)}
      hint={model.isLogged ? texts.text('play_is_logged') : undefined}
    >
      <div className={css.game}>
        <ChosenGame game={game}>
          {getHumanDateTimeStringLang(texts, code.playDate)}
          {quantity > 1 && ` ×${quantity}`}
        </ChosenGame>
      </div>
      <ReceivedSteps {...model} />
    </WizardScreen>
  );
}

function ReceivedSteps(model: SharePlayModel) {
  const texts = useTexts();
  const { qrCode, location, selectedPlayers, onLocation, onNewLocation, onCreateLocation } = model;
  /** Until the user opens a step, the first one with a question is open. */
  const [opened, setOpened] = useState<number | null>(null);
  const name = qrCode?.location;
  // Tells a location that was sent by name but not matched from one that was not sent at all.
  const missing = texts.text(name ? 'location_not_found' : 'no_selected');
  const steps = [
    {
      title: texts.text('location'),
      subtitle: location ? noInfoIfIsEmpty(texts, location.name) : missing,
      content: (
        <LocationStep
          location={location}
          proposal={name ?? null}
          onLocation={chosen => {
            onLocation(chosen);
            setOpened(null);
          }}
          onNewLocation={async created => {
            // Awaited first, so the step stays open until the location is dealt with, and also if
            // that fails.
            await onNewLocation(created);
            setOpened(null);
          }}
          onProposal={async () => {
            await onCreateLocation(name ?? '');
            setOpened(null);
          }}
        />
      ),
    },
    {
      title: texts.text('players'),
      subtitle: texts.replaceText('players_in_play', '0', selectedPlayers.length),
      content: <ReceivedPlayers {...model} />,
    },
  ];
  // The ?? keeps an opened step 0, which || would pass over. With null, a known location leads to
  // step 1, the players, and a missing one to step 0. This is why setting null after a choice of
  // location moves the user on.
  return <Steps steps={steps} open={opened ?? (location ? 1 : 0)} onOpened={setOpened} />;
}
