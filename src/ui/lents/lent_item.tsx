/*
 * Draws one lent game as a row with its picture, its name, the person who has it and the date of
 * the loan. The row does not act by itself: it passes the whole loan to onTap, and the list
 * decides what happens.
 */
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { LentState } from '#/models/lent_state';
import css from '#/ui/lents/lent_item.module.css';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import row from '#/ui/widgets/lists/row.module.css';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

/**
 * Since the loan is handed back in the call, a list can share one function between its rows
 * instead of making one for each.
 */
type Props = { lent: LentState; onTap: (lent: LentState) => void };

/** A game that is with somebody else, and since when. */
export function LentItem({ lent, onTap }: Props) {
  const texts = useTexts();
  const { primary } = useTheme();
  // The name here belongs to the borrower, while game.name is the title of the game. A loan
  // without a date simply has no label.
  const { game, name, date } = lent;
  return (
    <ListItemButton onClick={() => onTap(lent)} className={row.pictured}>
      <BoardGameImage game={game} size={60} />
      <div className="texts">
        <Typography variant="headline5" component="div" noWrap>
          {noInfoIfIsEmpty(texts, game.name)}
        </Typography>
        <div className={css.line}>
          <Typography variant="small" component="div" noWrap>
            {texts.replaceText('game_lent_to', '%name%', name)}
          </Typography>
          {date && (
            <div className={css.date}>
              <Label nano color={primary}>
                {getHumanMinimalDateStringLang(texts, date, { addYearWhenIsNecessary: true })}
              </Label>
            </div>
          )}
        </div>
      </div>
    </ListItemButton>
  );
}
