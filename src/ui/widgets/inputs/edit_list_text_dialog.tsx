import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { Box } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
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
  const [names, setNames] = useState(items);
  const [name, setName] = useState('');
  // What still stands in the field when the user is done was meant to be added.
  const withTyped = name ? [...names, name] : names;
  const add = () => {
    setNames(withTyped);
    setName('');
  };
  const save = () => close(withTyped);
  return (
    <EditDialog title={title} save={save} enter={name ? add : save}>
      {names.map((text, position) => (
        <Box key={position} sx={{ display: 'flex', alignItems: 'center', pl: 1.5 }}>
          <Typography variant="normal" sx={{ flex: 1, minWidth: 0, overflowWrap: 'anywhere' }}>
            {text}
          </Typography>
          <IconButton
            color="inherit"
            aria-label={texts.withValue('delete', text)}
            onClick={() => setNames(names.toSpliced(position, 1))}
          >
            <Icon name="delete_outlined" />
          </IconButton>
        </Box>
      ))}
      <ValueField
        label={texts.text('add')}
        placeholder={texts.text('add')}
        value={name}
        onChanged={setName}
        end={
          <IconButton
            color="inherit"
            aria-label={texts.text('add')}
            onClick={add}
            sx={{ mr: -1.5 }}
          >
            <Icon name="add" />
          </IconButton>
        }
      />
    </EditDialog>
  );
}
