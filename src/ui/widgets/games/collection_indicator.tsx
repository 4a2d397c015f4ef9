/*
 * Shows the statuses of a collection, either as a round picture alone or as a button that adds the
 * name of the status and a number of games. Both take picture, colour and text from the same entry
 * of searchGameTypes, so a status looks alike wherever it appears. The button turns off the name
 * of its picture, since its own words already say it and a screen reader would read it twice.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import type { SearchGameType } from '#/models/enumerations';
import { searchGameTypes } from '#/store/search_game_types';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/games/collection_indicator.module.css';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** How many games of the collection have a status. A tap leads to them. */
export function CollectionIndicator({
  type,
  count,
  onTap,
}: {
  type: SearchGameType;
  count: number;
  onTap: () => void;
}) {
  const texts = useTexts();
  return (
    <ButtonBase onClick={onTap} className={css.indicator}>
      <CollectionTypeItem type={type} isNamed={false} />
      <div className={css.words}>
        <div className={clsx('normal', css.status)}>{texts.text(searchGameTypes[type].text)}</div>
        <div className="small">{texts.replaceText('count_games', '0', count)}</div>
      </div>
    </ButtonBase>
  );
}

/** The picture of a collection status on its colour. */
export function CollectionTypeItem({
  type,
  iconSize = 28,
  padding = 8,
  isNamed = true,
}: {
  type: SearchGameType;
  iconSize?: number;
  /**
   * In pixels on each side of the picture: with the defaults, picture and padding take 28 + 2 * 8
   * = 44.
   */
  padding?: number;
  /** Nothing else says which status it is. */
  isNamed?: boolean;
}) {
  const texts = useTexts();
  const { picture, color, text } = searchGameTypes[type];
  return (
    <div
      {...(isNamed && { role: 'img', 'aria-label': texts.text(text) })}
      className={css.circle}
      style={{ padding, backgroundColor: color }}
    >
      <SvgPictureView picture={picture} size={iconSize} color={contrastColor(color)} />
    </div>
  );
}
