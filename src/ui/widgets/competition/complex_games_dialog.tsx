import { green, lightGreen, orange, red, yellow } from '@mui/material/colors';
import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { toDecimalText } from '#/extensions/double';
import { toPlace } from '#/extensions/int';
import { readComplexGames } from '#/lists/complex_games';
import type { ComplexGameState } from '#/models/complex_game_state';
import { ResIcons } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/** From light to heavy. */
const colors = [green[500], lightGreen[400], yellow[600], orange[600], red[600]];

/** Explains the points of the standings: what a place is worth in games of each weight class. */
export function ComplexGamesDialog() {
  const app = useApp();
  const { texts } = app;
  const [categories, setCategories] = useState<readonly ComplexGameState[]>([]);
  useEffect(() => void readComplexGames(app).then(setCategories), [app]);
  return (
    <ScaffoldDialog
      badge={<Icon name={ResIcons.metting} size={56} />}
      label={texts.text('show_category_mettings')}
      actions={[{ text: 'close' }]}
    >
      <Typography variant="normal" component="p" align="center" sx={{ m: 0, mb: 2 }}>
        {texts.text('show_category_mettings_msg')}
      </Typography>
      {categories.map(({ id, name, maxWeight, ...points }, index) => (
        <Box key={id} sx={{ display: 'flex', alignItems: 'center', gap: 1.5, minHeight: 56 }}>
          <Box sx={{ width: 4, height: 40, borderRadius: 1, bgcolor: colors[index] ?? red[600] }} />
          <Box sx={{ flex: 1, minWidth: 0 }}>
            <Box sx={{ display: 'flex', alignItems: 'baseline', gap: 1 }}>
              <Typography variant="headline5" component="h3" noWrap sx={{ m: 0, flex: 1 }}>
                {texts.translateText(name)}
              </Typography>
              <Typography variant="small">
                {texts.replaceText(
                  'weight_category',
                  '%%WEIGHT%%',
                  toDecimalText(texts, maxWeight),
                )}
              </Typography>
            </Box>
            <Typography variant="small" component="p" sx={{ m: 0 }}>
              {[points.pointsFirst, points.pointsSecond, points.pointsThird].map((score, place) => (
                <span key={place}>
                  {place > 0 && ' · '}
                  {toPlace(texts, place + 1)}: <b>{texts.replaceText('count_score', '0', score)}</b>
                </span>
              ))}
            </Typography>
          </Box>
        </Box>
      ))}
    </ScaffoldDialog>
  );
}
