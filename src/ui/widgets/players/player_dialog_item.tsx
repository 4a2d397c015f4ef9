/*
 * Renders one selectable row for a player, with a subtitle made of the BGG username and the number
 * of plays, as far as there are any. It keeps no state: selection and taps belong to the parent.
 */
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

type Props = {
  player: PlayerState;
  selected: boolean;
  trailing?: ReactNode;
  onTap: () => void;
};

/** A player to tick, with the plays as far as they have been counted. */
export function PlayerDialogItem({ player, selected, trailing, onTap }: Props) {
  const texts = useTexts();
  const { bggUsername, countPlays } = player;
  // Null drops out of the subtitle, while 0 still gives a text. With the username "ann" and null
  // plays, the subtitle is "ann" without a dash.
  const plays = countPlays === null ? null : texts.replaceText('count_plays', '0', countPlays);
  return (
    <SelectableRow
      selected={selected}
      leading={<PlayerAvatar player={player} size={46} />}
      title={noInfoIfIsEmpty(texts, PlayerState.getName(texts, player))}
      subtitle={[bggUsername, plays].filter(Boolean).join(' - ')}
      trailing={trailing}
      onTap={onTap}
    />
  );
}
