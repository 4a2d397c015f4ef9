import { Box, ButtonBase, Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import type { SearchGameType } from '#/models/enumerations';
import { searchGameTypes } from '#/store/search_game_types';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** How many games of the collection have a status. With `onTap` it leads to them. */
export function CollectionIndicator({
  type,
  count,
  onTap,
}: {
  type: SearchGameType;
  count: number;
  onTap?: () => void;
}) {
  const texts = useTexts();
  return (
    <Box
      component={onTap ? ButtonBase : 'div'}
      onClick={onTap}
      sx={{
        display: 'flex',
        alignItems: 'center',
        minHeight: 70,
        p: '10px',
        gap: 1,
        justifyContent: 'flex-start',
        textAlign: 'left',
        border: 1,
        borderColor: 'divider',
        borderRadius: 6,
      }}
    >
      <CollectionTypeItem type={type} />
      <Box sx={{ minWidth: 0 }}>
        <Typography variant="normal" component="div" sx={{ lineHeight: 1.2 }}>
          {texts.text(searchGameTypes[type].text)}
        </Typography>
        <Typography variant="small" component="div">
          {texts.replaceText('count_games', '0', count)}
        </Typography>
      </Box>
    </Box>
  );
}

/** The picture of a collection status on its colour. */
export function CollectionTypeItem({
  type,
  iconSize = 28,
  padding = 8,
}: {
  type: SearchGameType;
  iconSize?: number;
  padding?: number;
}) {
  const { picture, color } = searchGameTypes[type];
  return (
    <Box sx={{ display: 'flex', p: `${padding}px`, borderRadius: '50%', bgcolor: color }}>
      <SvgPictureView picture={picture} size={iconSize} color={contrastColor(color)} />
    </Box>
  );
}
