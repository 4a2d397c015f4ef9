import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import type { GameState } from '#/models/game_state';
import { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { GameAvatar, PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/players/grouped_avatars.module.css';

/** Packed into one circle, or in a line where each covers a part of the one before. */
type GroupStyle = 'CIRCLE' | 'LINE';

type Props = {
  /** Of the whole circle, or of each avatar of a line. */
  size: number;
  style?: GroupStyle;
  /** How many a line shows before it counts the rest. */
  maxCount?: number;
  /** The step from one avatar of a line to the next, as a part of their size. */
  overlap?: number;
  /** The ring around each avatar of a line: the colour of what lies behind it. */
  borderColor?: string;
};

export function GroupPlayersAvatar({
  players,
  ...props
}: Props & { players: readonly PlayerState[] }) {
  const texts = useTexts();
  return (
    <Group
      {...props}
      items={players}
      name={player => PlayerState.getName(texts, player)}
      draw={(player, look) => <PlayerAvatar player={player} {...look} />}
    />
  );
}

export const TeamAvatar = ({ team, size }: { team: TeamState; size: number }) => (
  <GroupPlayersAvatar players={team.players} size={size} />
);

export const GroupGames = ({ games, ...props }: Props & { games: readonly GameState[] }) => (
  <Group
    // The initials of a game without a picture need more room than those of a player.
    overlap={0.85}
    {...props}
    items={games}
    name={game => game.name}
    draw={(game, look) => <GameAvatar game={game} {...look} />}
  />
);

type Look = { size: number; borderColor?: string };

type GroupProps<Item> = Props & {
  items: readonly Item[];
  name: (item: Item) => string;
  draw: (item: Item, look: Look) => ReactNode;
};

function Group<Item>({ style = 'CIRCLE', ...props }: GroupProps<Item>) {
  const View = style === 'CIRCLE' ? Packed : Line;
  return (
    <span role="img" aria-label={props.items.map(props.name).join(', ')} className={css.group}>
      <View {...props} />
    </span>
  );
}

function Packed<Item>({ items, size, draw }: GroupProps<Item>) {
  const [first] = items;
  if (items.length === 1 && first) return draw(first, { size });
  const shown = items.slice(0, items.length > 4 ? 3 : 4);
  return (
    // Two fit side by side.
    <span className={css.packed} style={{ width: size, height: size, padding: size * 0.08 }}>
      {shown.map((item, index) => (
        <span key={index}>{draw(item, { size: size * 0.4 })}</span>
      ))}
      <Rest count={items.length - shown.length} size={size * 0.4} />
    </span>
  );
}

function Line<Item>({
  items,
  size,
  maxCount = 5,
  overlap = 0.7,
  borderColor,
  draw,
}: GroupProps<Item>) {
  const { surface } = useTheme();
  const shown = items.slice(0, maxCount);
  return (
    <span className={css.line}>
      {shown.map((item, index) => (
        <span key={index} style={{ marginLeft: index && size * (overlap - 1) }}>
          {draw(item, { size, borderColor: borderColor ?? surface })}
        </span>
      ))}
      <Rest count={items.length - shown.length} size={size * 0.7} />
    </span>
  );
}

/** Counts those that have no room. */
export const Rest = ({ count, size }: { count: number; size: number }) =>
  count > 0 && <TextAvatar text={`+${count}`} size={size} />;
