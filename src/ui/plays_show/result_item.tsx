/*
 * Draws one participant's row in the results as a list item with three separate buttons: the
 * avatar, which works as a checkbox for the victory, the name with the marks and details around
 * it, and the score. The row holds no state of its own: it derives what it shows from the standing
 * and reports each tap to the parent, which has to pass changed data back in. The score is a prop
 * beside the standing, so that a caller can show another value than the stored one.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { amber } from '#/res/hues';
import { ResColors } from '#/res/res_colors';
import { getName, getSpokenName, type Standing } from '#/statistics/standings';
import css from '#/ui/plays_show/result_item.module.css';
import { Pill, PlacePill } from '#/ui/widgets/competition/pill';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { WinnerAvatar } from '#/ui/widgets/players/avatars';
import { Meeple } from '#/ui/widgets/players/meeple';

/** The avatar says who has won, the points open the keypad, and the rest opens all other facts. */
export type ResultTaps = {
  /**
   * Gets the state the user wants, which is the opposite of the one shown at the time of the tap.
   */
  onWinnerTap: (winner: boolean) => void;
  onScoreTap: () => void;
  onTap: () => void;
};

type Props = ResultTaps & {
  standing: Standing;
  hasPlace: boolean;
  /**
   * With null the pill shows a dialpad and loses its place, while 0 is a real score and is shown
   * as a number.
   */
  score: number | null;
  avatar: ReactNode;
  /** Stands below the name. */
  children: ReactNode;
};

/** How a player or a team did. */
export function ResultItem({ standing, hasPlace, score, avatar, children, ...taps }: Props) {
  const texts = useTexts();
  const name = getName(texts, standing);
  // Labels the avatar and score buttons. The middle button is read out from its content instead,
  // so a hidden number there tells namesakes apart: a `namesakes` of 1 is said as 2.
  const spokenName = getSpokenName(texts, standing);
  // An open winner counts as not won here, so the first tap reports true.
  const winner = standing.result.winner ?? false;
  // One null takes the place away from both the facts and the score pill.
  const place = hasPlace ? standing.place : null;
  return (
    <li className={clsx(css.result, winner && css.winner)}>
      <ButtonBase
        role="checkbox"
        aria-checked={winner}
        aria-label={texts.withValue('winner', spokenName)}
        onClick={() => taps.onWinnerTap(!winner)}
        className={css.avatar}
      >
        {avatar}
        <span className={css.mark}>
          <WinnerAvatar winner={winner} size={24} />
        </span>
      </ButtonBase>
      <ButtonBase onClick={taps.onTap} className={css.facts}>
        {place !== null && <PlacePill place={place} />}
        <span className="texts">
          <span className={css.line}>
            <Marks standing={standing} />
            <Typography variant="headline5" noWrap className={css.name}>
              {name}
            </Typography>
            {standing.namesakes > 0 && <span className="onlySaid">{standing.namesakes + 1}</span>}
          </span>
          {children}
        </span>
      </ButtonBase>
      <ButtonBase
        aria-label={texts.withValue('score', `${spokenName}${score === null ? '' : `, ${score}`}`)}
        onClick={taps.onScoreTap}
        className={css.score}
      >
        <Pill place={score === null ? null : place}>
          {score === null ? (
            <Icon name="dialpad" size={18} />
          ) : (
            texts.replaceText('count_score', '0', score)
          )}
        </Pill>
      </ButtonBase>
    </li>
  );
}

/** Marks the colour of the player, if it is a common one, and the first player. */
function Marks({ standing: { result } }: { standing: Standing }) {
  const texts = useTexts();
  // A colour that is not found leaves out the meeple, and the name stands without it.
  const color = ResColors.getMeepleColorByName(texts, result.color ?? '');
  return (
    <>
      {color && <Meeple size={18} color={color.color} label={color.name} outlined />}
      {result.startPlayer && (
        <span role="img" aria-label={texts.text('start_player')}>
          <Icon name="flag" size={20} color={amber[700]} />
        </span>
      )}
    </>
  );
}
