/*
 * Joins the long list to the play row and its fixed height.
 */
import { useCallback } from 'react';
import type { PlayState } from '#/models/play_state';
import { LongList } from '#/ui/widgets/lists/long_list';
import { PlayListItem, playRowHeight } from '#/ui/widgets/plays/play_list_item';

type Props = { plays: readonly PlayState[]; onTap: (play: PlayState) => void };

/** Plays as rows, also many thousands of them. */
export function PlayRows({ plays, onTap }: Props) {
  // LongList gets the same function on each render as long as onTap stays the same, so callers
  // should keep onTap stable.
  const draw = useCallback(
    (play: PlayState) => <PlayListItem play={play} onTap={onTap} />,
    [onTap],
  );
  return (
    <LongList items={plays} rowHeight={playRowHeight} rowKey={({ id }) => id}>
      {draw}
    </LongList>
  );
}
