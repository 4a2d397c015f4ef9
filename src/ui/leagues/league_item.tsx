/*
 * Draws one league as a tappable card with its name, a circle for its progress and a row of its
 * games. The first game decides the look: its picture becomes the cover and its dominant colour
 * the ground. The theme's primary colour steps in where that colour is missing.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { LeagueState } from '#/models/league_state';
import css from '#/ui/leagues/league_item.module.css';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupGames } from '#/ui/widgets/players/grouped_avatars';
import { Label } from '#/ui/widgets/texts/label';

/**
 * LeaguesContainer gives this to LongList as the row height, so it has to agree with the height
 * the card is drawn with.
 */
export const leagueItemHeight = 180;

/** A league as a card in the colours of its first game. */
export function LeagueItem({ league, onTap }: { league: LeagueState; onTap: () => void }) {
  const texts = useTexts();
  const { primary } = useTheme();
  const { name, games, percentage, completed } = league;
  // A league without games leaves first undefined, which is why the accesses below use optional
  // chaining. Such a card has no cover and no row of games.
  const [first] = games;
  const ground = groundOfText(toColor(first?.dominantColor ?? null) ?? primary);
  return (
    <ButtonBase onClick={onTap} className={css.league} style={ground}>
      {(first?.urlImage || first?.urlThumb) && (
        <div className={css.cover}>
          <BoardGameImage game={first} radius={0} />
        </div>
      )}
      <span className={css.name}>
        <Label color={ground.color} padding={6}>
          <span className={clsx(completed && css.completed)}>{noInfoIfIsEmpty(texts, name)}</span>
        </Label>
      </span>
      <CircleProgressBackground
        percentage={percentage}
        size={48}
        color="inherit"
        backgroundColor={ground.backgroundColor}
      />
      {games.length > 0 && (
        <GroupGames games={games} size={40} style="LINE" borderColor={ground.backgroundColor} />
      )}
    </ButtonBase>
  );
}
