/*
 * Shows the plays in a calendar, with those of the chosen day next to it or below it. The model
 * supplies the events and the plays and takes the taps and changes of month; Day draws the plays,
 * or says that there are none.
 */
import { useLayoutEffect } from 'react';
import { useApp } from '#/app/app';
import { useMediaQuery } from '#/app/use_media_query';
import type { PlayState } from '#/models/play_state';
import { ResDimensions } from '#/res/res_dimensions';
import { addPlay } from '#/ui/plays/add_play';
import css from '#/ui/plays/plays_calendar.module.css';
import type { PlaysModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { BoardGameCalendar } from '#/ui/widgets/calendar/board_game_calendar';
import { Divider } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { PlayRows } from '#/ui/widgets/plays/play_rows';

/**
 * Shared by PlaysCalendar and Day, which gets both props passed on unchanged.
 */
type Props = { model: PlaysModel; onTap: (play: PlayState) => void };

/** A month in which each play is a dot, and the plays of the chosen day. */
export function PlaysCalendar({ model, onTap }: Props) {
  const { openCalendar } = model;
  // In a layout effect, or the day of the last visit would show for a moment.
  useLayoutEffect(() => openCalendar(), [openCalendar]);
  // On a tablet held across, the calendar stays in place and only the day scrolls. Otherwise both
  // scroll together in one box.
  const isTabletAcross = useMediaQuery(`${ResDimensions.tablet} and (orientation: landscape)`);
  const calendar = (
    <BoardGameCalendar
      events={model.events}
      onDaySelected={model.onSelectDay}
      onDayTapped={model.onTapDay}
      onMonthChanged={model.onChangeMonth}
    />
  );
  const day = <Day model={model} onTap={onTap} />;
  if (isTabletAcross) {
    return (
      <div className={css.sideBySide}>
        <div>{calendar}</div>
        <Divider vertical />
        <ScrollBox>{day}</ScrollBox>
      </div>
    );
  }
  return (
    // The calendar makes room for the plays of a long evening.
    <ScrollBox>
      <div className={css.month}>{calendar}</div>
      <Divider />
      <div className={css.day}>{day}</div>
    </ScrollBox>
  );
}

/**
 * The order of the checks matters. Plays that are there stay visible during loading, and an empty
 * day stays blank until loading is over, or the message would show before the answer is known.
 */
function Day({ model: { plays, loading, isLogEmpty }, onTap }: Props) {
  const app = useApp();
  if (plays.length > 0) return <PlayRows plays={plays} onTap={onTap} />;
  if (loading) return null;
  // Only an empty log gets the button; a day without plays in a log that has some gets just the
  // message. addPlay takes the tapped day as the date, or the present when no day was tapped.
  return (
    <div className={css.noPlays}>
      <Typography variant="normal" component="p" align="center">
        {app.texts.text(isLogEmpty ? 'plays_empty' : 'empty_plays_message')}
      </Typography>
      {isLogEmpty && (
        <Button variant="contained" onClick={() => addPlay(app)}>
          {app.texts.text('create_play')}
        </Button>
      )}
    </div>
  );
}
