/*
 * Edits a list of tags in a side sheet. The tags taken over so far and the text in the field are
 * kept apart; on each render both are merged into `chosen`, which decides whether leaving asks
 * first and what is handed to close. Nothing reaches the caller before the bar at the bottom is
 * pressed.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItem } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { TagField } from '#/ui/widgets/inputs/tag_field';
import { addTags, withoutRepeats } from '#/ui/widgets/inputs/tag_list';
import css from '#/ui/widgets/inputs/tags_dialog.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<readonly string[]>;
  tags: readonly string[];
  knownTags: readonly string[];
};

/** Edits the tags of a game or a play. Its result is the new list, or null when nothing has changed. */
export function TagsDialog({ close, tags, knownTags }: Props) {
  const texts = useTexts();
  // A working copy without repeats: the rows use the tag itself as their key, so each may occur
  // only once.
  const [selected, setSelected] = useState(() => withoutRepeats(tags));
  const [typed, setTyped] = useState('');
  // Serves both the form and a tapped suggestion. The text may hold several tags: "x, a" added to
  // a and b gives a, b, x. A suggestion takes the place of the half-typed text, which is why the
  // field is emptied in either case.
  const add = (tag: string) => {
    setSelected(addTags(selected, tag));
    setTyped('');
  };
  // Text that is still in the field was meant to be added.
  const chosen = addTags(selected, typed);
  // The order counts as well: removing a from a, b and adding it again gives b, a, which is a
  // change. Text in the field that only repeats a present tag is none.
  const isSame = chosen.join() === tags.join();
  useAskBeforeLeaving(!isSame);
  return (
    <SideSheet title={texts.text('tags')}>
      <form
        onSubmit={event => {
          // Without this, the browser would submit the form itself and load the page anew, losing
          // the edits. The form is there so that Enter adds the tag just like the button.
          event.preventDefault();
          add(typed);
        }}
        className={css.form}
      >
        <TagField
          known={knownTags}
          value={typed}
          onChanged={setTyped}
          onSelected={add}
          end={
            <IconButton type="submit" color="inherit" aria-label={texts.text('add')}>
              <Icon name="add" />
            </IconButton>
          }
        />
      </form>
      <ScrollBox>
        <List disablePadding>
          {selected.map(tag => (
            <ListItem key={tag} className={css.tag}>
              <div className={css.symbol}>
                <Icon name="tag" size={18} />
              </div>
              <Typography variant="normal" className={css.name}>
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
      </ScrollBox>
      <OkBar onPressed={() => close(isSame ? undefined : chosen)} />
    </SideSheet>
  );
}
