/*
 * Draws the small pictures of a play in a list: its people, with the winners apart from the
 * others, and the cover of its game with a count. Both groups of people go through Results, which
 * shows a few faces and a number for the rest.
 */
import { useTexts } from '#/app/app';
import { groundOfText } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { amber, grey } from '#/res/hues';
import { type IconName, ResIcons } from '#/res/res_icons';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { Rest } from '#/ui/widgets/players/grouped_avatars';
import css from '#/ui/widgets/plays/play_badges.module.css';

/** The winners and the other players, for the end of a row. */
export const UserAvatarInPlayRow = ({ play: { players } }: { play: PlayState }) => (
  <span className={css.people}>
    <Results
      icon={ResIcons.winner}
      label="winner"
      players={players.filter(({ winner }) => winner)}
      borderColor={amber[500]}
    />
    <Results
      icon={ResIcons.players}
      label="players"
      players={players.filter(({ winner }) => !winner)}
    />
  </span>
);

/**
 * Up to three players are all shown as faces; from four on there are two faces and a number, so
 * five players give two faces and a 3. The faces are keyed by position, because the anonymous
 * player can take part more than once.
 */
function Results({
  icon,
  label,
  players,
  ...ring
}: {
  icon: IconName;
  label: TextKey;
  players: readonly PlayersPlaysState[];
  /**
   * Left out for those who did not win; then no border colour is passed to the avatars at all.
   */
  borderColor?: string;
}) {
  const texts = useTexts();
  // A play without winners shows no winner icon either.
  if (players.length === 0) return null;
  // A third face takes no more room than the number of those that are missing.
  const shown = players.length === 3 ? 3 : 2;
  // The label names everybody, including those who are only counted in the picture.
  const names = players.map(({ player }) => PlayerState.getName(texts, player));
  return (
    <span role="img" aria-label={texts.withValue(label, names.join(', '))}>
      <Icon name={icon} size={20} />
      {players.slice(0, shown).map(({ player }, index) => (
        <PlayerAvatar key={index} player={player} size={26} borderWidth={1.5} {...ring} />
      ))}
      <Rest count={players.length - shown} size={26} />
    </span>
  );
}

/** The cover of a play's game; one entry may stand for several plays, which are counted on it. */
export function PlayImageWithQuantity({
  play: { game, quantity },
  size,
}: {
  play: PlayState;
  size: number;
}) {
  // Grey stands in when the game has no usable colour of its own.
  const color = toColor(game.darkMutedColor) ?? grey[300];
  return (
    <span className={css.game}>
      <BoardGameImage game={game} size={size} />
      {quantity > 1 && (
        <span className={css.quantity} style={groundOfText(color)}>
          <Icon name="workspaces" size={12} />
          {quantity}
        </span>
      )}
    </span>
  );
}
