import type { PlayRangeState } from '#/models/play_range_state';
import { NoPlays } from '#/ui/widgets/plays/no_plays';

type Props = {
  playRange: PlayRangeState;
  /** There are plays, but none of them was won. */
  onlyWins?: boolean;
  changePeriod: (range: PlayRangeState) => unknown;
};

/** Stands in place of the statistics of a period without plays. */
export function NothingPlayed({ playRange, onlyWins = false, changePeriod }: Props) {
  const isAll = playRange.playRange === 'ALL';
  return (
    <NoPlays
      message={onlyWins ? 'no_wins_in_period' : isAll ? 'plays_empty' : 'no_plays_in_period'}
      onShowAll={isAll ? null : () => changePeriod({ ...playRange, playRange: 'ALL' })}
    />
  );
}
