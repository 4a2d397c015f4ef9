/*
 * Shows a play's notes as Markdown, or an invitation to write some while there are none. Both
 * views open the same dialog, which starts from the present notes, and its answer goes to the
 * model to be stored. No copy of the notes is kept here, so what is shown follows the play that
 * the parent passes in.
 */
import { Box, Button, Typography } from '@mui/material';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { MarkdownDialog } from '#/ui/widgets/dialog/markdown_dialog';
import { Icon } from '#/ui/widgets/icon';
import { useSaving } from '#/ui/widgets/info_row';
import { MarkdownView } from '#/ui/widgets/markdown_view';
import { Message } from '#/ui/widgets/message';

/** The story of the play. */
export function NotesTab({ play, model }: { play: PlayState; model: PlayShowModel }) {
  const { navigator, texts } = useApp();
  const [isSaving, save] = useSaving();
  const notes = play.notes ?? '';
  const edit = async () => {
    const dialog = <MarkdownDialog title={texts.text('notes')} text={notes} />;
    const text = await navigator.push<string>(dialog);
    // Null means that the dialog gave no text, so nothing is stored. An empty text is not null and
    // is saved like any other.
    if (text !== null) await save(model.onChangeNotes(text));
  };
  if (!notes) {
    return (
      <Message message={texts.text('add_notes_play')} picture="edit_note">
        <Button variant="contained" onClick={edit}>
          {texts.text('add_comment')}
        </Button>
      </Message>
    );
  }
  return (
    <Box sx={{ px: 2, py: 1 }}>
      <Button startIcon={<Icon name="edit" />} onClick={edit} sx={{ minHeight: 48, ml: -1, mb: 1 }}>
        {texts.text('edit')}
      </Button>
      {isSaving ? (
        <Typography variant="normal">{texts.text('updating')}</Typography>
      ) : (
        <MarkdownView text={notes} />
      )}
    </Box>
  );
}
