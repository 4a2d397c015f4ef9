/*
 * Draws one play as a row that can be tapped, for a list in which all plays are of the same game.
 * The row keeps nothing itself: it formats the play it is given and hands the same play back on a
 * tap.
 */
import { useTexts } from '#/app/app';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { PlayState } from '#/models/play_state';
import { red } from '#/res/hues';
import css from '#/ui/game_show/play_in_game_item.module.css';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { UserAvatarInPlayRow } from '#/ui/widgets/plays/play_badges';
import { Label } from '#/ui/widgets/texts/label';

type Props = { play: PlayState; onTap: (play: PlayState) => void };

/** One play where its game is known already: when, where, and who won. */
export function PlayInGameItem({ play, onTap }: Props) {
  const texts = useTexts();
  // The quantity is written only above 1, so a play logged once shows just its date. A play
  // without a location has no label, and a location without a readable colour gets red.
  const { playDate, quantity, location } = play;

  return (
    <ListItemButton onClick={() => onTap(play)} className={css.play}>
      <div className={css.line}>
        <Typography variant="headline5" component="time">
          {getHumanDateStringLang(texts, playDate)}
        </Typography>
        {quantity > 1 && (
          <Typography variant="small">{texts.withValue('quantity', quantity)}</Typography>
        )}
      </div>
      <div className={css.line}>
        <div className={css.location}>
          {location && (
            <Label color={toColor(location.color) ?? red[500]} nano>
              {noInfoIfIsEmpty(texts, location.name)}
            </Label>
          )}
        </div>
        <UserAvatarInPlayRow play={play} />
      </div>
    </ListItemButton>
  );
}
