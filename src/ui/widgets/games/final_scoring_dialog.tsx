/*
 * Keeps drafts of a name and a description and passes them to close only on saving, so the
 * caller's values stay untouched until then. The name is required: saving without one raises a
 * flag that shows a message, and the next edit of the name lowers it.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/games/final_scoring_dialog.module.css';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';

type Category = Readonly<{ name: string; description: string }>;

type Props = Partial<Category> & { close: Close<Category> };

/** Asks what a line of a game's score sheet is for. Its result is null when the user cancels. */
export function FinalScoringDialog({ close, ...initial }: Props) {
  const texts = useTexts();
  const [name, setName] = useState(initial.name ?? '');
  const [description, setDescription] = useState(initial.description ?? '');
  const [isMissing, setMissing] = useState(false);
  // An empty name keeps the dialog open and closes nothing; an empty description is accepted as it
  // is.
  const save = () => (name === '' ? setMissing(true) : close({ name, description }));
  return (
    <EditDialog
      icon="category"
      label={texts.text('category_name')}
      edited={[name, description]}
      save={save}
    >
      <LabeledField
        first
        label={texts.text('category_name')}
        value={name}
        onChanged={text => {
          setName(text);
          // The message goes with the first keystroke, and the name is checked again only at the
          // next save.
          setMissing(false);
        }}
      />
      <Typography variant="small" role="alert" className={css.problem}>
        {isMissing && texts.text('required')}
      </Typography>
      <LabeledField
        label={texts.text('description')}
        value={description}
        onChanged={setDescription}
      />
    </EditDialog>
  );
}
