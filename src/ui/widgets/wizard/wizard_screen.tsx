import { Box } from '@mui/material';
import { type ReactNode, useContext } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
import { showSnackbar } from '#/app/feedback';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Screen } from '#/ui/widgets/screen';
import { CreateBar } from '#/ui/widgets/wizard/create_bar';

type Props = {
  title: string;
  actions?: ReactNode;
  /** The user has entered something that leaving would lose. */
  isBegun: boolean;
  /** What the bar below the form says. */
  saveLabel: TextKey;
  /** What has been entered is enough to save it. */
  canSave: boolean;
  isSaving: boolean;
  /** Whether it has been saved; null while an earlier tap is at work. */
  save: () => Promise<boolean | null>;
  /** Leaves the page. It is not called when the user has done so while it was being saved. */
  onSaved: () => void;
  /** What the user reads when it could not be saved. The form stays as it is. */
  failure?: TextKey;
  /** Says below the bar what else saving does. */
  hint?: string | undefined;
  /** The form, usually `<Steps>`. */
  children: ReactNode;
};

/** The frame of a page on which something is created in steps. */
export function WizardScreen({
  title,
  actions,
  isBegun,
  saveLabel,
  canSave,
  isSaving,
  save,
  onSaved,
  failure = 'error_message',
  hint,
  children,
}: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const id = useContext(EntryIdContext);
  useAskBeforeLeaving(isBegun && !isSaving);
  const finish = async () => {
    const isSaved = await save();
    if (isSaved === false) showSnackbar(app, texts.text(failure), { error: true });
    if (isSaved && navigator.stack.at(-1)?.id === id) onSaved();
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
      {/* What is being saved can no longer be changed. */}
      <Box inert={isSaving} sx={{ maxWidth: 600, mx: 'auto' }}>
        {children}
      </Box>
    </Screen>
  );
}
