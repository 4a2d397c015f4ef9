import { useTexts } from '#/app/app';
import { toPlace } from '#/extensions/int';
import type { ComplexGameState } from '#/models/complex_game_state';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { category: ComplexGameState; showPoints?: boolean };

/** The head of a weight class, with what the first places in its games are worth. */
export function ComplexGameCategoryItem({ category, showPoints = false }: Props) {
  const texts = useTexts();
  const { pointsFirst, pointsSecond, pointsThird } = category;
  return (
    <Box
      sx={{
        display: 'flex',
        flexWrap: 'wrap',
        alignItems: 'baseline',
        gap: '0 12px',
        px: 2,
        py: 1,
        bgcolor: 'action.selected',
      }}
    >
      <Typography variant="big" component="h2" sx={{ flex: 1, m: 0 }}>
        {texts.translateText(category.name)}
      </Typography>
      {showPoints &&
        [pointsFirst, pointsSecond, pointsThird].map((points, place) => (
          <Typography key={place} variant="small">
            {toPlace(texts, place + 1)} <b>{texts.replaceText('count_score', '0', points)}</b>
          </Typography>
        ))}
    </Box>
  );
}
