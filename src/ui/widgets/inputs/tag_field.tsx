import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { List, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { suggestTags } from '#/ui/widgets/inputs/tag_list';
import { ValueField } from '#/ui/widgets/inputs/value_field';

type Props = {
  known: readonly string[];
  value: string;
  onChanged: (value: string) => void;
  /** A suggestion was tapped. */
  onSelected: (tag: string) => void;
  end?: ReactNode;
};

/** A field to write a tag in. Known tags that fit show below it. */
export function TagField({ known, value, onChanged, onSelected, end }: Props) {
  const texts = useTexts();
  const suggestions = suggestTags(known, value);
  return (
    <Box sx={{ position: 'relative' }}>
      <ValueField
        label={texts.text('write_tag')}
        placeholder={texts.text('write_tag')}
        value={value}
        onChanged={onChanged}
        end={end}
      />
      {suggestions.length > 0 && (
        <List
          sx={{
            position: 'absolute',
            zIndex: 1,
            inset: '100% 0 auto',
            maxHeight: 240,
            overflow: 'auto',
            mt: 0.5,
            borderRadius: 2,
            bgcolor: 'background.paper',
            boxShadow: 8,
          }}
        >
          {suggestions.map(tag => (
            <ListItemButton key={tag} onClick={() => onSelected(tag)} sx={{ minHeight: 48 }}>
              <Typography variant="normal">{tag}</Typography>
            </ListItemButton>
          ))}
        </List>
      )}
    </Box>
  );
}
