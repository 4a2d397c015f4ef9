import { Box, Divider, Typography, useMediaQuery } from '@mui/material';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { PlayRows } from '#/ui/plays/play_rows';
import type { PlaysModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { BoardGameCalendar } from '#/ui/widgets/board_game_calendar';

type Props = { model: PlaysModel; onTap: (play: PlayState) => void };

/** A month in which each play is a dot, and the plays of the chosen day. */
export function PlaysCalendar({ model, onTap }: Props) {
  const { texts } = useApp();
  const isWide = useMediaQuery(
    '(min-width: 600px) and (min-height: 600px) and (orientation: landscape)',
  );
  const { plays, events, loading, onSelectDay, onChangeMonth } = model;
  const calendar = (
    <BoardGameCalendar events={events} onDaySelected={onSelectDay} onMonthChanged={onChangeMonth} />
  );
  const day =
    plays.length > 0 ? (
      <PlayRows plays={plays} onTap={onTap} />
    ) : (
      <Typography variant="normal" component="p" align="center" sx={{ px: 2, py: 4, m: 0 }}>
        {!loading && texts.text('empty_plays_message')}
      </Typography>
    );
  if (!isWide) {
    return (
      <Box sx={{ height: '100%', overflow: 'auto', pb: 11 }}>
        <Box sx={{ maxWidth: 480, mx: 'auto', px: 1 }}>{calendar}</Box>
        <Divider />
        {day}
      </Box>
    );
  }
  return (
    <Box sx={{ height: '100%', display: 'flex' }}>
      <Box sx={{ flex: 1, p: 2, overflow: 'auto' }}>{calendar}</Box>
      <Divider orientation="vertical" />
      <Box sx={{ flex: 1, overflow: 'auto', pb: 11 }}>{day}</Box>
    </Box>
  );
}
