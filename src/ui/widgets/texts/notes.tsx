import { useEffect, useRef } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import { getBGGUser } from '#/modules/bgg_user';
import { joinTexts } from '#/sync/texts';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { useSaving } from '#/ui/widgets/inputs/info_row';
import { Icon } from '#/ui/widgets/pictures/icon';
import { MarkdownDialog } from '#/ui/widgets/texts/markdown_dialog';
import { MarkdownView } from '#/ui/widgets/texts/markdown_view';
import css from '#/ui/widgets/texts/notes.module.css';

type Props = {
  text: string | null;
  /** The game that they are about. */
  game: GameState;
  /** Says what notes are good for here, as long as there are none. */
  invitation: TextKey;
  onSave: (text: string) => Promise<unknown>;
};

/** The user's notes, with a button to edit them. */
export function Notes({ text, game, invitation, onSave }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const [isSaving, save] = useSaving();
  const latest = useRef(text);
  useEffect(() => {
    latest.current = text;
  }, [text]);
  const edit = async () => {
    const isPublic = getBGGUser(app) !== null && GameState.hasBggId(game);
    const edited = await navigator.push(MarkdownDialog, {
      title: texts.text('notes'),
      text: text ?? '',
      hint: isPublic ? texts.text('notes_go_to_bgg') : '',
    });
    if (edited === null) return;
    // Another phone may have written something meanwhile.
    const isSame = latest.current === text;
    await save(onSave(isSame ? edited : joinTexts(latest.current ?? '', edited)));
  };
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
      {isSaving ? (
        <Typography variant="normal">{texts.text('updating')}</Typography>
      ) : (
        <MarkdownView text={text} />
      )}
    </div>
  );
}
