import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Box } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItem } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { TagField } from '#/ui/widgets/inputs/tag_field';
import { addTags, withoutRepeats } from '#/ui/widgets/inputs/tag_list';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<readonly string[]>;
  tags: readonly string[];
  knownTags: readonly string[];
};

/** Edits the tags of a game or a play. Its result is the new list, or null when nothing has changed. */
export function TagsDialog({ close, tags, knownTags }: Props) {
  const texts = useTexts();
  const [selected, setSelected] = useState(() => withoutRepeats(tags));
  const [typed, setTyped] = useState('');
  const add = (tag: string) => {
    setSelected(addTags(selected, tag));
    setTyped('');
  };
  // What still stands in the field was meant to be added.
  const chosen = addTags(selected, typed);
  const isSame = chosen.join() === tags.join();
  useAskBeforeLeaving(!isSame);
  return (
    <SideSheet title={texts.text('tags')}>
      <Box
        component="form"
        onSubmit={event => {
          event.preventDefault();
          add(typed);
        }}
        sx={{ p: 2 }}
      >
        <TagField
          known={knownTags}
          value={typed}
          onChanged={setTyped}
          onSelected={add}
          end={
            <IconButton
              type="submit"
              color="inherit"
              aria-label={texts.text('add')}
              sx={{ mr: -1.5 }}
            >
              <Icon name="add" />
            </IconButton>
          }
        />
      </Box>
      <List disablePadding sx={{ flex: 1, overflow: 'auto' }}>
        {selected.map(tag => (
          <ListItem key={tag} sx={{ gap: 1.5, pr: 1 }}>
            <TagBadge />
            <Typography variant="normal" sx={{ flex: 1, minWidth: 0, overflowWrap: 'anywhere' }}>
              {tag}
            </Typography>
            <IconButton
              aria-label={texts.withValue('delete', tag)}
              onClick={() => setSelected(selected.filter(other => other !== tag))}
            >
              <Icon name="delete_outlined" />
            </IconButton>
          </ListItem>
        ))}
      </List>
      <OkBar onPressed={() => close(isSame ? undefined : chosen)} />
    </SideSheet>
  );
}

const TagBadge = () => (
  <Box
    sx={{
      width: 30,
      height: 30,
      borderRadius: '50%',
      display: 'grid',
      placeItems: 'center',
      bgcolor: 'primary.main',
      color: 'primary.contrastText',
    }}
  >
    <Icon name="tag" size={18} />
  </Box>
);
