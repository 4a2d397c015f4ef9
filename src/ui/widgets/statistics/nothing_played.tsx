import type { LocationState } from '#/models/location_state';
import type { PlayRangeState } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';
import { NoPlays } from '#/ui/widgets/plays/no_plays';

type Props = {
  playRange: PlayRangeState;
  /** There are plays, but none of them was won. */
  onlyWins?: boolean;
  changePeriod: (range: PlayRangeState) => unknown;
  /** Whose page it is. */
  location?: LocationState | null;
  player?: PlayerState | null;
};

/** Stands in place of the statistics of a period without plays. */
export function NothingPlayed({
  playRange,
  onlyWins = false,
  changePeriod,
  location = null,
  player = null,
}: Props) {
  const isAll = playRange.playRange === 'ALL';
  return (
    <NoPlays
      message={onlyWins ? 'no_wins_in_period' : isAll ? 'plays_empty' : 'no_plays_in_period'}
      openedFrom={{ location, players: player ? [player] : [] }}
      onShowAll={isAll ? null : () => changePeriod({ ...playRange, playRange: 'ALL' })}
    />
  );
}
