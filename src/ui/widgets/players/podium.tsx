/*
 * Shows a ranking: the first three items as steps, and the rest as rows below them. The items must
 * come sorted, since nothing is sorted here and their position decides who gets a step. The place
 * is a separate matter: it is the number shown, and it decides who looks like a winner.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { PlayerState } from '#/models/player_state';
import { amber } from '#/res/hues';
import { ResIcons } from '#/res/res_icons';
import { readable } from '#/res/res_theme';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/players/podium.module.css';

/**
 * A player and what earned the place: "Wins: 12". Several players can share a place. Without any results
 * there are no places.
 */
type PodiumItem = Readonly<{ player: PlayerState; place: number | null; value: string }>;

/** Ranked players, best first: three on the podium and the others below, or just a list of two. */
export function Podium({ items }: { items: readonly PodiumItem[] }) {
  const [first, second, third, ...others] = items;
  // With fewer than three items there is no podium, and all of them become rows.
  if (!first || !second || !third) return items.map(item => <Row key={item.player.id} {...item} />);
  // The steps are drawn as second, first, third, which puts the best one in the middle.
  return (
    <>
      <div className={css.podium}>
        {[second, first, third].map(item => (
          <Step key={item.player.id} {...item} />
        ))}
      </div>
      <div className={css.others}>
        {others.map(item => (
          <Row key={item.player.id} {...item} />
        ))}
      </div>
    </>
  );
}

function Step({ player, place, value }: PodiumItem) {
  // Goes by place and not by position, so with places 1, 1 and 3 two steps get the icon and the
  // larger avatar. If the places are null, none does.
  const isFirst = place === 1;
  return (
    <div className={clsx(css.step, isFirst && css.first)}>
      <Place>{place}</Place>
      {isFirst && <Icon name={ResIcons.winner} color={amber[500]} />}
      <PlayerAvatar player={player} size={isFirst ? 80 : 60} />
      <Typography variant="small" align="center" noWrap className={css.name}>
        {PlayerState.getName(useTexts(), player)}
      </Typography>
      <Value>{value}</Value>
    </div>
  );
}

const Row = ({ player, place, value }: PodiumItem) => (
  <div className={css.row}>
    <Place>{place}</Place>
    <PlayerAvatar player={player} size={50} />
    <Typography variant="small" className={css.name}>
      {PlayerState.getName(useTexts(), player)}
    </Typography>
    <Value>{value}</Value>
  </div>
);

/**
 * For a null place the element is still rendered, only without content.
 */
const Place = ({ children }: { children: number | null }) => (
  <Typography variant="big" className={css.place}>
    {children}
  </Typography>
);

/**
 * The amber passes through readable together with the theme, so the colour of the text can differ
 * from that of the winner's icon.
 */
const Value = ({ children }: { children: string }) => (
  <Typography variant="normal" noWrap style={{ color: readable(useTheme(), amber[500]) }}>
    {children}
  </Typography>
);
