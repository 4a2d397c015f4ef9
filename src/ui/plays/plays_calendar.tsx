import { useMediaQuery } from '@mui/material';
import { useLayoutEffect } from 'react';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { ResDimensions } from '#/res/res_dimensions';
import { addPlay } from '#/ui/plays/add_play';
import type { PlaysModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import { Box, Divider } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { PlayRows } from '#/ui/widgets/plays/play_rows';

type Props = { model: PlaysModel; onTap: (play: PlayState) => void };

/** A month in which each play is a dot, and the plays of the chosen day. */
export function PlaysCalendar({ model, onTap }: Props) {
  const { openCalendar } = model;
  // Before the browser draws the day of last time.
  useLayoutEffect(() => openCalendar(), [openCalendar]);
  const isTabletAcross = useMediaQuery(`${ResDimensions.tablet} and (orientation: landscape)`);
  const calendar = (
    <BoardGameCalendar
      events={model.events}
      onDaySelected={model.onSelectDay}
      onMonthChanged={model.onChangeMonth}
    />
  );
  const day = <Day model={model} onTap={onTap} />;
  if (isTabletAcross) {
    return (
      <Box sx={{ height: '100%', display: 'flex' }}>
        <Box sx={{ flex: 1, p: 2, overflow: 'auto' }}>{calendar}</Box>
        <Divider vertical />
        <ScrollBox>{day}</ScrollBox>
      </Box>
    );
  }
  return (
    // The calendar makes room for the plays of a long evening.
    <ScrollBox>
      <Box sx={{ maxWidth: 480, mx: 'auto', px: 1 }}>{calendar}</Box>
      <Divider />
      {day}
    </ScrollBox>
  );
}

function Day({ model: { plays, loading, isLogEmpty }, onTap }: Props) {
  const app = useApp();
  if (plays.length > 0) return <PlayRows plays={plays} onTap={onTap} />;
  if (loading) return null;
  return (
    <Box sx={{ display: 'grid', justifyItems: 'center', gap: 2, px: 2, py: 4 }}>
      <Typography variant="normal" component="p" align="center" sx={{ m: 0 }}>
        {app.texts.text(isLogEmpty ? 'plays_empty' : 'empty_plays_message')}
      </Typography>
      {isLogEmpty && (
        <Button variant="contained" onClick={() => addPlay(app)}>
          {app.texts.text('create_play')}
        </Button>
      )}
    </Box>
  );
}
