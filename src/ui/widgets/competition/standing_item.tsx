import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { toPlace } from '#/extensions/int';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { ResColors } from '#/res/res_colors';
import css from '#/ui/widgets/competition/standing_item.module.css';
import { Badge } from '#/ui/widgets/elements/badge';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar, WinnerAvatar } from '#/ui/widgets/players/avatars';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  player: PlayerState;
  /** null while nothing has been played: then nobody leads. */
  position: number | null;
  /** null where none have been entered. */
  score: number | null;
  onTap: () => void;
  /** Where a tap on the face says who has won. */
  winner?: boolean;
  onWinner?: () => void;
};

/** A line of standings: the place, who has it, and with how many points. */
export function StandingItem({ player, position, score, onTap, winner = false, onWinner }: Props) {
  const texts = useTexts();

  const name = noInfoIfIsEmpty(texts, PlayerState.getName(texts, player));
  const quiet = 'var(--chosen)';
  const medal = position === null ? quiet : ResColors.getColorByPosition(position, quiet);
  const face = (
    <PlayerAvatar player={player} size={48} borderColor={toColor(player.color) ?? medal} />
  );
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
        {!onWinner && face}
        {position !== null && <Place position={position} />}
        <Typography variant="headline5" component="span" noWrap className={css.name}>
          {name}
        </Typography>
        {score !== null && <Points>{texts.replaceText('count_score', '0', score)}</Points>}
      </ButtonBase>
    </li>
  );
}

/** In the colour of the medal. */
export function Place({ position }: { position: number }) {
  const texts = useTexts();
  const medal = ResColors.getColorByPosition(position, '');
  return (
    <span className={css.place}>
      <Label {...(medal ? { color: medal } : { quiet: true })} padding={4}>
        {toPlace(texts, position)}
      </Label>
    </span>
  );
}

export const Points = ({ children }: { children: ReactNode }) => (
  <Typography variant="headline5" component="span" className={css.points}>
    {children}
  </Typography>
);
