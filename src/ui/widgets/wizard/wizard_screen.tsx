import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Screen } from '#/ui/widgets/frames/screen';
import { CreateBar } from '#/ui/widgets/wizard/create_bar';
import css from '#/ui/widgets/wizard/wizard_screen.module.css';

type Props<Saved> = {
  title: string;
  actions?: ReactNode;
  /** The user has entered something that leaving would lose. */
  isBegun: boolean;
  /** What was entered is there again after a reload. */
  comesBack?: boolean;
  /** The label of the button that saves. */
  saveLabel: TextKey;
  /** Whether the input is complete. */
  canSave: boolean;
  isSaving: boolean;
  /** null when it could not be saved: the form keeps its content. See `oneAtATime`. */
  save: () => Promise<Saved | null | undefined>;
  /** Leaves the page. It is not called when the user has done so while it was being saved. */
  onSaved: (saved: Saved) => void;
  /** Says below the bar what else saving does. */
  hint?: string | undefined;
  /** The form, usually `<Steps>`. */
  children: ReactNode;
};

/** The frame of a page on which something is created in steps. */
export function WizardScreen<Saved>({
  title,
  actions,
  isBegun,
  comesBack = false,
  saveLabel,
  canSave,
  isSaving,
  save,
  onSaved,
  hint,
  children,
}: Props<Saved>) {
  const app = useApp();
  const { texts } = app;
  useAskBeforeLeaving(isBegun && !isSaving, comesBack);
  const finish = async () => {
    const isWanted = stillHere(app);
    const saved = await save();
    if (saved === undefined) return;
    if (saved === null) showSnackbar(app, texts.text('error_message'), { error: true });
    else if (isWanted()) onSaved(saved);
  };
  return (
    <Screen
      title={title}
      actions={actions}
      footer={
        <CreateBar
          text={texts.text(saveLabel)}
          enabled={canSave}
          isSaving={isSaving}
          hint={hint}
          onPressed={finish}
        />
      }
    >
      {/* While saving, the form cannot be changed. */}
      <div inert={isSaving} className={css.form}>
        {children}
      </div>
    </Screen>
  );
}
