import { Button } from '@mui/material';
import { useApp } from '#/app/app';
import type { PlayRangeState } from '#/models/play_range_state';
import { Message } from '#/ui/widgets/message';

type Props = {
  playRange: PlayRangeState;
  /** There are plays, but none of them was won. */
  onlyWins?: boolean;
  changePeriod: (range: PlayRangeState) => unknown;
};

/** In another period there may be plenty; where there is none at all, it is time to play. */
export function NothingPlayed({ playRange, onlyWins = false, changePeriod }: Props) {
  const { navigator, texts } = useApp();
  const isAll = playRange.playRange === 'ALL';
  const message = onlyWins ? 'no_wins_in_period' : isAll ? 'plays_empty' : 'no_plays_in_period';
  return (
    <Message message={texts.text(message)}>
      {isAll ? (
        <Button
          variant="contained"
          onClick={() => navigator.push('/new-play', { game: null, metting: null })}
        >
          {texts.text('create_play')}
        </Button>
      ) : (
        <Button
          variant="outlined"
          onClick={() => changePeriod({ ...playRange, playRange: 'ALL' })}
          sx={{ minHeight: 48 }}
        >
          {texts.text('show_all_plays')}
        </Button>
      )}
    </Message>
  );
}
