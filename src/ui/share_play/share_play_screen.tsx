import { useLayoutEffect, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { QRCode } from '#/models/qr_code';
import { ReceivedPlayers } from '#/ui/share_play/received_players';
import css from '#/ui/share_play/share_play_screen.module.css';
import {
  SharePlayContainerViewModel,
  type SharePlayModel,
} from '#/ui/share_play/viewmodels/share_play_container_view_model';
import { Loading } from '#/ui/widgets/frames/loading';
import { Screen } from '#/ui/widgets/frames/screen';
import { ChosenGame } from '#/ui/widgets/games/chosen_game';
import { LocationStep } from '#/ui/widgets/wizard/location_step';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Checks who and where the play of another phone was before it joins the log. */
export function SharePlayScreen() {
  const texts = useTexts();
  const model = useViewModel(SharePlayContainerViewModel);
  const { qrCode, loading, onLoad } = model;
  // Before the first picture, which would otherwise show a form without answers.
  useLayoutEffect(() => void onLoad(), [onLoad]);

  return loading || !qrCode ? (
    <Screen title={texts.text('new_play')}>
      <Loading text={texts.text('loading')} />
    </Screen>
  ) : (
    <ReceivedPlay model={model} code={qrCode} />
  );
}

function ReceivedPlay({ model, code }: { model: SharePlayModel; code: QRCode }) {
  const { navigator, texts } = useApp();
  const { game, location, selectedPlayers } = model;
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
      // A game that is not in the log has to come from BGG.
      failure={game ? 'error_message' : 'bgg_no_answer'}
      hint={model.isLogged ? texts.text('play_is_logged') : undefined}
    >
      {game && (
        <div className={css.game}>
          <ChosenGame game={game}>{getHumanDateTimeStringLang(texts, code.playDate)}</ChosenGame>
        </div>
      )}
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
  return <Steps steps={steps} open={opened ?? (location ? 1 : 0)} onOpened={setOpened} />;
}
