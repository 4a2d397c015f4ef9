/*
 * Reads the weight classes and lists them in a dialog, each with a colour, its `maxWeight` and the
 * points for the first three places. It takes no props and its one action is to close. Colours are
 * matched to classes by position alone, so they fit only while `readComplexGames` returns the
 * lightest class first.
 */
import { useApp } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { toDecimalText } from '#/extensions/double';
import { toPlace } from '#/extensions/int';
import { readComplexGames } from '#/lists/complex_games';
import { green, lightGreen, orange, red, yellow } from '#/res/hues';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/widgets/competition/complex_games_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/** From light to heavy. */
const colors = [green[500], lightGreen[400], yellow[600], orange[600], red[600]];

/** Explains the points of the standings: what a place is worth in games of each weight class. */
export function ComplexGamesDialog() {
  const { texts } = useApp();
  // Until the reading yields the classes, the `?.` below renders none, and the dialog shows its
  // explanation alone.
  const [categories] = useReading(['ComplexGame'], readComplexGames);
  // The index picks the colour: the first class is green, the third yellow, and a sixth or later
  // one would fall back to the red of the fifth. In the line of points `place` counts from 0, so
  // `pointsFirst` is labelled with `toPlace` of 1, and the dot stands only before the second and
  // third score.
  return (
    <ScaffoldDialog
      badge={<Icon name={ResIcons.metting} size={56} />}
      label={texts.text('show_category_mettings')}
      actions={[{ text: 'close' }]}
    >
      <Typography variant="normal" component="p" align="center" className={css.explanation}>
        {texts.text('show_category_mettings_msg')}
      </Typography>
      {categories?.map(({ id, name, maxWeight, ...points }, index) => (
        <div key={id} className={css.category}>
          <div className={css.color} style={{ backgroundColor: colors[index] ?? red[600] }} />
          <div className="texts">
            <div className={css.title}>
              <Typography variant="headline5" component="h3" noWrap className={css.name}>
                {texts.translateText(name)}
              </Typography>
              <Typography variant="small">
                {texts.replaceText(
                  'weight_category',
                  '%%WEIGHT%%',
                  toDecimalText(texts, maxWeight),
                )}
              </Typography>
            </div>
            <Typography variant="small" component="p">
              {[points.pointsFirst, points.pointsSecond, points.pointsThird].map((score, place) => (
                <span key={place}>
                  {place > 0 && ' · '}
                  {toPlace(texts, place + 1)}: <b>{texts.replaceText('count_score', '0', score)}</b>
                </span>
              ))}
            </Typography>
          </div>
        </div>
      ))}
    </ScaffoldDialog>
  );
}
