/*
 * Draws one bar whose parts share the free width in proportion to the players' values, by way of
 * flexGrow: values of 3 and 1 share it as 3 to 1. The colour and the number of other parts reach
 * the stylesheet as custom properties.
 */
import type { CSSProperties } from 'react';
import { useTexts } from '#/app/app';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { grey } from '#/res/hues';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/players/players_horizontal_bar.module.css';

type PlayerValues = Readonly<{ player: PlayerState; value: number }>;

/** Each player's part of a total, side by side. Even the smallest part has room for its player. */
export function PlayersHorizontalBar({ values }: { values: readonly PlayerValues[] }) {
  const texts = useTexts();
  // The bar is a single image to a screen reader, so its label has to carry all the figures, as in
  // "Ann: 3, Bob: 1".
  const summary = values.map(
    ({ player, value }) => `${PlayerState.getName(texts, player)}: ${value}`,
  );
  // The player's id is the key of a part, so each player may appear once only.
  return (
    <div role="img" aria-label={summary.join(', ')} className={css.bar}>
      {values.map(({ player, value }) => (
        <div
          key={player.id}
          title={`${PlayerState.getName(texts, player)}: ${value}`}
          className={css.part}
          style={
            {
              '--color': toColor(player.color) ?? grey[500],
              '--others': values.length - 1,
              flexGrow: value,
            } as CSSProperties
          }
        >
          <PlayerAvatar player={player} size={32} />
        </div>
      ))}
    </div>
  );
}
