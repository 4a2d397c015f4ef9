import { useTheme } from '@mui/material';
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { TagField } from '#/ui/widgets/inputs/tag_field';
import { withoutRepeats } from '#/ui/widgets/inputs/tag_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  tags: readonly string[];
  knownTags: readonly string[];
  /** Called with all chosen tags after every change. */
  onChanged: (tags: readonly string[]) => void;
};

/** Narrows a list down to some of the known tags. */
export function TagFilter({ tags, knownTags, onChanged }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  const [selected, setSelected] = useState(() => withoutRepeats(tags));
  const [typed, setTyped] = useState('');
  const change = (changed: readonly string[]) => {
    setSelected(changed);
    onChanged(changed);
  };
  const add = (tag: string) => {
    if (!selected.includes(tag)) change([...selected, tag]);
    setTyped('');
  };
  return (
    <Box>
      <TagField known={knownTags} value={typed} onChanged={setTyped} onSelected={add} />
      <Box sx={{ display: 'flex', flexWrap: 'wrap', columnGap: 0.5 }}>
        {selected.map(tag => (
          <ButtonBase
            key={tag}
            aria-label={texts.withValue('remove_filter', tag)}
            onClick={() => change(selected.filter(other => other !== tag))}
            sx={{ minHeight: 48, maxWidth: '100%' }}
          >
            <Label color={palette.primary.main}>
              <Box
                component="span"
                sx={{ display: 'flex', alignItems: 'center', gap: 0.5, px: 0.5 }}
              >
                {tag}
                <Icon name="close" size={18} />
              </Box>
            </Label>
          </ButtonBase>
        ))}
      </Box>
    </Box>
  );
}
