/*
 * Edits a copy of a list of texts and gives it back only on saving. Two states work together: the
 * names already in the list and the text still in the field. `withTyped` joins them and serves
 * adding, saving and the check for unsaved changes alike, so typed text is not lost if the user
 * saves without adding it first.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import css from '#/ui/widgets/inputs/edit_list_text_dialog.module.css';
import { ValueField } from '#/ui/widgets/inputs/value_field';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<readonly string[]>;
  title: string;
  items: readonly string[];
};

/** Edits a list of texts, like the artists of a game. Its result is the new list. */
export function EditListTextDialog({ close, title, items }: Props) {
  const texts = useTexts();
  // `items` only sets the start; a later change of it does not reach an open dialog.
  const [names, setNames] = useState(items);
  const [name, setName] = useState('');
  // Text that is still in the field was meant to be added.
  const withTyped = name ? [...names, name] : names;
  // With an empty field `withTyped` is `names` itself, so the button then changes nothing.
  const add = () => {
    setNames(withTyped);
    setName('');
  };
  const save = () => close(withTyped);
  // Enter depends on the field: with A in the list and B typed, the first press makes the list A,
  // B and empties the field, and the second one saves. The ok button saves A, B at once.
  return (
    <EditDialog title={title} edited={withTyped} save={save} enter={name ? add : save}>
      {names.map((text, position) => (
        <div key={position} className={css.row}>
          <Typography variant="normal">{text}</Typography>
          <IconButton
            color="inherit"
            aria-label={texts.withValue('delete', text)}
            onClick={() => setNames(names.toSpliced(position, 1))}
          >
            <Icon name="delete_outlined" />
          </IconButton>
        </div>
      ))}
      <ValueField
        label={texts.text('add')}
        placeholder={texts.text('add')}
        value={name}
        onChanged={setName}
        end={
          <IconButton color="inherit" aria-label={texts.text('add')} onClick={add}>
            <Icon name="add" />
          </IconButton>
        }
      />
    </EditDialog>
  );
}
