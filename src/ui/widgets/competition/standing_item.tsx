/*
 * Renders one row of a list, in one of two forms. With `onWinner` the avatar is a checkbox button
 * of its own beside the button for the result; without it the avatar moves into that button and
 * wears a trophy for the first three places. The row keeps no state, so the parent has to pass the
 * new `winner` back after a tap.
 */
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { ResColors } from '#/res/res_colors';
import { Pill, PlacePill } from '#/ui/widgets/competition/pill';
import css from '#/ui/widgets/competition/standing_item.module.css';
import { Badge } from '#/ui/widgets/elements/badge';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar, Trophy, WinnerAvatar } from '#/ui/widgets/players/avatars';

type Props = {
  player: PlayerState;
  /** null while nothing has been played: then nobody leads. */
  position: number | null;
  /** null where none have been entered. */
  score: number | null;
  /**
   * Covers the whole row without `onWinner`, otherwise all but the avatar.
   */
  onTap: () => void;
  /** If given, a tap on the avatar marks the winner. */
  winner?: boolean;
  /**
   * Its presence picks the form of the row, whatever `winner` is; the trophy is left out then.
   */
  onWinner?: () => void;
};

/** A line of standings: the place, who has it, and with how many points. */
export function StandingItem({ player, position, score, onTap, winner = false, onWinner }: Props) {
  const texts = useTexts();

  const name = noInfoIfIsEmpty(texts, PlayerState.getName(texts, player));
  // Exactly one of the two branches below uses it. A tappable avatar has to stand outside the
  // result button, because HTML allows no button within another.
  const face = <PlayerAvatar player={player} size={48} />;
  return (
    <li className={css.standing}>
      {onWinner && (
        <ButtonBase
          role="checkbox"
          aria-checked={winner}
          aria-label={texts.withValue('is_winner', name)}
          onClick={onWinner}
          className={css.face}
        >
          <Badge round mark={<WinnerAvatar winner={winner} size={24} />}>
            {face}
          </Badge>
        </ButtonBase>
      )}
      <ButtonBase onClick={onTap} className={css.result}>
        {!onWinner && (
          <Badge
            round
            mark={
              position !== null &&
              position <= 3 && (
                <Trophy color={ResColors.getColorByPosition(position, '')} size={22} />
              )
            }
          >
            {face}
          </Badge>
        )}
        {position !== null && <PlacePill place={position} />}
        <Typography variant="headline5" component="span" noWrap className={css.name}>
          {name}
        </Typography>
        {score !== null && (
          <Pill place={position}>{texts.replaceText('count_score', '0', score)}</Pill>
        )}
      </ButtonBase>
    </li>
  );
}
