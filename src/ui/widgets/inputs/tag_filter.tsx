/*
 * Keeps a set of chosen tags and reports it to the caller. A tapped suggestion adds a tag, a tap
 * on a chosen tag removes it, and both go through `change`, so that the shown tags and the
 * caller's stay in step.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { TagField } from '#/ui/widgets/inputs/tag_field';
import css from '#/ui/widgets/inputs/tag_filter.module.css';
import { withoutRepeats } from '#/ui/widgets/inputs/tag_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

/**
 * `tags` counts only at the first render; later changes to it do not reach the state below.
 */
type Props = {
  tags: readonly string[];
  knownTags: readonly string[];
  /** Called with all chosen tags after every change. */
  onChanged: (tags: readonly string[]) => void;
};

/** Narrows a list down to some of the known tags. */
export function TagFilter({ tags, knownTags, onChanged }: Props) {
  const texts = useTexts();
  const { primary } = useTheme();
  const [selected, setSelected] = useState(() => withoutRepeats(tags));
  const [typed, setTyped] = useState('');
  const change = (changed: readonly string[]) => {
    setSelected(changed);
    onChanged(changed);
  };
  // Only suggestions arrive here, so free text never becomes a filter. A tag that is already
  // chosen causes no call of onChanged, but the field is emptied all the same.
  const add = (tag: string) => {
    if (!selected.includes(tag)) change([...selected, tag]);
    setTyped('');
  };
  return (
    <div>
      <TagField known={knownTags} value={typed} onChanged={setTyped} onSelected={add} />
      <div className={css.tags}>
        {selected.map(tag => (
          <ButtonBase
            key={tag}
            aria-label={texts.withValue('remove_filter', tag)}
            onClick={() => change(selected.filter(other => other !== tag))}
          >
            <Label color={primary}>
              <span className={css.tag}>
                {tag}
                <Icon name="close" size={18} />
              </span>
            </Label>
          </ButtonBase>
        ))}
      </div>
    </div>
  );
}
