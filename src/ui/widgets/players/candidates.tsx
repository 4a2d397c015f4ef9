import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { LongList } from '#/ui/widgets/lists/long_list';

type Item = Readonly<{ id: number }>;

type Props<Player extends Item> = {
  items: readonly Player[];
  /** They stand on top: most evenings bring the same people together. */
  lastPlayers: readonly Player[];
  /** The last players who are not selected. */
  missing: readonly Player[];
  /** A new player is sorted in by name and may be far down, so the list scrolls there. */
  addedId: number | null;
  onAdd: (players: readonly Player[]) => void;
  row: (player: Player) => ReactNode;
};

/** The players to choose from. Those of the last play come first and can be chosen with one tap. */
export function Candidates<Player extends Item>({
  items,
  lastPlayers,
  missing,
  addedId,
  onAdd,
  row,
}: Props<Player>) {
  const texts = useTexts();
  const isLast = ({ id }: Player) => lastPlayers.some(player => player.id === id);
  const last = items.filter(isLast);
  const others = last.length > 0 ? items.filter(item => !isLast(item)) : items;
  return (
    <>
      {last.length > 0 && (
        <ListHeading text={texts.text('players_last_play')}>
          {missing.length > 0 && (
            <ActionButtonDialog
              small
              selected
              text={texts.text('select_last_players')}
              onPressed={() => onAdd(missing)}
            />
          )}
        </ListHeading>
      )}
      {last.map(player => (
        <div key={player.id}>{row(player)}</div>
      ))}
      {last.length > 0 && others.length > 0 && <ListHeading text={texts.text('other_players')} />}
      <LongList items={others} rowHeight={64} rowKey={({ id }) => id} reveal={addedId}>
        {player => row(player)}
      </LongList>
    </>
  );
}
