import { useTexts } from '#/app/app';
import { toPlace } from '#/extensions/int';
import type { ComplexGameState } from '#/models/complex_game_state';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/games/complex_game_category_item.module.css';

type Props = {
  category: ComplexGameState;
  /** On a page of its own. Otherwise the list is a part of a form's step. */
  showPoints?: boolean;
};

/** The head of a weight class, with what the first places in its games are worth. */
export function ComplexGameCategoryItem({ category, showPoints = false }: Props) {
  const texts = useTexts();
  const { pointsFirst, pointsSecond, pointsThird } = category;
  return (
    <div className={css.category}>
      <Typography variant="big" component={showPoints ? 'h2' : 'h3'}>
        {texts.translateText(category.name)}
      </Typography>
      {showPoints &&
        [pointsFirst, pointsSecond, pointsThird].map((points, place) => (
          <Typography key={place} variant="small">
            {toPlace(texts, place + 1)} <b>{texts.replaceText('count_score', '0', points)}</b>
          </Typography>
        ))}
    </div>
  );
}
