/*
 * Shows notes, or an invitation to write some, and runs their editing from start to end. An edit
 * begins with the stored text, or with a begun one that was kept, and its changes are kept again
 * while the dialog is open. Saving merges in what has been stored meanwhile.
 */
import { useEffect, useRef } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import { getBGGUser } from '#/modules/bgg_user';
import { mergeNotes } from '#/sync/merge_notes';
import { Button } from '#/ui/widgets/elements/buttons';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Message } from '#/ui/widgets/frames/message';
import { Icon } from '#/ui/widgets/pictures/icon';
import { keepBegunNotes, type NotesOwner, readBegunNotes } from '#/ui/widgets/texts/begun_notes';
import { MarkdownDialog } from '#/ui/widgets/texts/markdown_dialog';
import { MarkdownView } from '#/ui/widgets/texts/markdown_view';
import css from '#/ui/widgets/texts/notes.module.css';

type Props = {
  of: NotesOwner;
  text: string | null;
  /** The game that they are about. */
  game: GameState;
  /** Says what notes are good for here, as long as there are none. */
  invitation: TextKey;
  onSave: (text: string) => Promise<unknown>;
};

/** The user's notes, with a button to edit them. */
export function Notes({ of, text, game, invitation, onSave }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  // `edit` goes on for as long as the dialog is open but sees only the `text` of the render it
  // began in. Through this ref it reaches the present one.
  const latest = useRef('');
  useEffect(() => {
    latest.current = text ?? '';
  }, [text]);
  /** Another phone may have written something since the user began. */
  const withNews = (before: string, edited: string) => mergeNotes([before], latest.current, edited);
  const [, edit] = useBusy(async () => {
    const begun = await readBegunNotes(app, of);
    // Begun notes are merged with this text before the dialog opens, so from here on it is the
    // base for merging, and no longer `begun.before`.
    const before = latest.current;
    const isPublic = getBGGUser(app) !== null && GameState.hasBggId(game);
    await navigator.push(MarkdownDialog, {
      title: texts.text('notes'),
      text: before,
      hint: isPublic ? texts.text('notes_go_to_bgg') : '',
      begun: begun ? withNews(begun.before, begun.text) : before,
      // Text that is back at `before` leaves nothing to keep, so null clears the entry. Otherwise
      // the base is stored along, as a later merge needs it.
      onTyped: edited =>
        void keepBegunNotes(app, of, edited === before ? null : { before, text: edited }),
      save: edited => onSave(withNews(before, edited)),
    });
    // They have been saved or given up.
    await keepBegunNotes(app, of, null);
  });
  // An empty text counts as no notes, just like null.
  if (!text) {
    return (
      <Message message={texts.text(invitation)} picture="edit_note">
        <Button variant="contained" onClick={edit}>
          {texts.text('add_comment')}
        </Button>
      </Message>
    );
  }
  return (
    <div className={css.notes}>
      <Button startIcon={<Icon name="edit" />} onClick={edit} className={css.edit}>
        {texts.text('edit')}
      </Button>
      <MarkdownView text={text} />
    </div>
  );
}
