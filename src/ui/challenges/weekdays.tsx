import { useTexts } from '#/app/app';
import { weekdayText } from '#/extensions/date_time';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

type Props = {
  /** Monday first. */
  chosen: readonly boolean[];
  /** Without it they are only to be read. Monday is 0. */
  onTap?: (day: number) => void;
};

/** The days of the week on which something is to be played. */
export function Weekdays({ chosen, onTap }: Props) {
  const texts = useTexts();
  return (
    <Box
      role="group"
      aria-label={texts.text('record_plays_days')}
      sx={{
        display: 'grid',
        gridTemplateColumns: 'repeat(7, minmax(0, 48px))',
        justifyContent: 'center',
        gap: 0.5,
      }}
    >
      {chosen.map((isChosen, day) => (
        <ButtonBase
          key={day}
          disabled={!onTap}
          aria-pressed={isChosen}
          onClick={() => onTap?.(day)}
          sx={{
            height: onTap ? 48 : 36,
            borderRadius: 2,
            typography: 'small',
            fontWeight: isChosen ? 700 : 400,
            color: isChosen ? 'background.default' : 'text.secondary',
            bgcolor: theme =>
              isChosen ? readable(theme, theme.palette.primary.main) : 'action.selected',
          }}
        >
          {weekdayText(texts, day + 1)}
        </ButtonBase>
      ))}
    </Box>
  );
}
