/*
 * Combines a text field with a list of matching tags below it. The caller owns the text: typing
 * goes out through onChanged, comes back as `value`, and from that the suggestions are worked out
 * anew on each render.
 */
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { List, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/tag_field.module.css';
import { suggestTags } from '#/ui/widgets/inputs/tag_list';
import { ValueField } from '#/ui/widgets/inputs/value_field';

type Props = {
  known: readonly string[];
  value: string;
  /**
   * Called for typing only. A tap on a suggestion leaves the text as it is, so the caller has to
   * empty the field in onSelected.
   */
  onChanged: (value: string) => void;
  /** A suggestion was tapped. */
  onSelected: (tag: string) => void;
  end?: ReactNode;
};

/** A field to write a tag in. Known tags that fit show below it. */
export function TagField({ known, value, onChanged, onSelected, end }: Props) {
  const texts = useTexts();
  // Empty while nothing is typed, so the list appears only once there is something to match.
  const suggestions = suggestTags(known, value);
  return (
    <div className={css.field}>
      <ValueField
        label={texts.text('write_tag')}
        placeholder={texts.text('write_tag')}
        value={value}
        onChanged={onChanged}
        end={end}
      />
      {suggestions.length > 0 && (
        <List className={css.suggestions}>
          {suggestions.map(tag => (
            <ListItemButton key={tag} onClick={() => onSelected(tag)}>
              <Typography variant="normal">{tag}</Typography>
            </ListItemButton>
          ))}
        </List>
      )}
    </div>
  );
}
