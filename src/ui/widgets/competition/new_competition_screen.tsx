import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayerState } from '#/models/player_state';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { type Step, Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

type Props = {
  title: TextKey;
  saveLabel: TextKey;
  model: Readonly<{
    players: readonly PlayerState[];
    /** The steps without which it cannot be saved, by their titles. */
    missing: Partial<Record<TextKey, boolean>>;
    isAddingPlay: boolean;
    onInit: () => Promise<void>;
    save: () => Promise<number | null | undefined>;
  }>;
  /** The user has entered something beside who takes part. */
  isBegun: boolean;
  steps: readonly Step[];
  /** The step that is open at first. */
  first?: number;
};

/** The page on which a league, a campaign or a game night is created. */
export function NewCompetitionScreen({
  title,
  saveLabel,
  model,
  isBegun,
  steps,
  first = 0,
}: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const { players, onInit } = model;
  const [open, setOpen] = useState(first);
  useEffect(() => void onInit(), [onInit]);
  const hint = missingHint(texts, model.missing);
  return (
    <WizardScreen
      title={texts.text(title)}
      isBegun={isBegun || players.some(({ me }) => !me)}
      saveLabel={saveLabel}
      canSave={!hint}
      isSaving={model.isAddingPlay}
      save={model.save}
      onSaved={() => {
        navigator.pop();
        showSnackbar(app, texts.text('saved'));
      }}
      hint={hint}
    >
      <Steps steps={steps} open={open} onOpened={setOpen} />
    </WizardScreen>
  );
}
