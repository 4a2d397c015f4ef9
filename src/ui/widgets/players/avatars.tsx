import type { ReactNode } from 'react';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import { amber, grey } from '#/res/hues';
import { ResData } from '#/res/res_data';
import { ResIcons } from '#/res/res_icons';
import { pictureOfPlayer } from '#/res/res_svg';
import { ResTags } from '#/res/res_tags';
import { Badge } from '#/ui/widgets/elements/badge';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage, Picture } from '#/ui/widgets/pictures/pictures';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';
import css from '#/ui/widgets/players/avatars.module.css';

/** Avatars are decoration: who or what they stand for is said in words beside them. */
type Props = {
  size: number;
  /** The colour of the ring around the avatar; without it, there is no ring. */
  borderColor?: string;
  borderWidth?: number;
};

type CircleProps = Props & { color: string; tag?: string; children: ReactNode };

function Circle({ size, color, borderColor, borderWidth = 2, tag, children }: CircleProps) {
  return (
    <span
      data-tag={tag}
      aria-hidden
      className={css.circle}
      style={{
        width: size,
        height: size,
        borderWidth: borderColor ? borderWidth : 0,
        borderColor,
        ...groundOfText(color),
      }}
    >
      {children}
    </span>
  );
}

const Letters = ({ text, size }: { text: string; size: number }) => (
  <span className={css.letters} style={{ fontSize: size * Math.min(0.4, 1 / text.length) }}>
    {text}
  </span>
);

/** A player's photo or initials. With `showMe` a star marks the owner of the device. */
export function PlayerAvatar({
  player,
  showMe = false,
  ...look
}: Props & { player: PlayerState; showMe?: boolean }) {
  const { size } = look;
  const special = pictureOfPlayer(player);
  const color = (special ? null : toColor(player.color)) ?? grey[500];
  const hasStar = showMe && player.me;
  const tag = ResTags.getImageHeroTagByPlayer(player);
  const avatar = (
    <Circle color={color} {...(!hasStar && { tag })} {...look}>
      {special ? (
        <SvgPictureView picture={special} size={size * 0.7} />
      ) : (
        <Picture
          sources={[player.image]}
          fallback={<Letters text={ResData.getPlayerName(player.name)} size={size} />}
        />
      )}
    </Circle>
  );
  if (!hasStar) return avatar;
  const star = (
    <Circle size={size * 0.36} color={color}>
      <Icon name="star" size={size * 0.28} />
    </Circle>
  );
  return (
    <Badge round mark={star} data-tag={tag}>
      {avatar}
    </Badge>
  );
}

/** A short text, or with `initials` the initials of a name. */
export function TextAvatar({
  text,
  color = grey[500],
  initials = false,
  ...look
}: Props & { text: string; color?: string; initials?: boolean }) {
  return (
    <Circle color={color} {...look}>
      <Letters text={initials ? ResData.getPlayerName(text) : text} size={look.size} />
    </Circle>
  );
}

/** A trophy, golden for a winner. */
export const WinnerAvatar = ({ winner, size }: { winner: boolean; size: number }) => (
  <Trophy color={winner ? amber[500] : grey[400]} size={size} />
);

export function Trophy({ color, size }: { color: string; size: number }) {
  const { surface } = useTheme();
  return (
    <Circle size={size} color={surface} borderColor="var(--soft-text)" borderWidth={1}>
      <Icon name={ResIcons.winner} size={size * 0.6} color={color} />
    </Circle>
  );
}

export const GameAvatar = ({ game, ...look }: Props & { game: GameState }) => (
  <Circle color={grey[300]} {...look}>
    <BoardGameImage game={game} size={look.size} radius={0} />
  </Circle>
);
