import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { type KeyPlace, KeypadSheet } from '#/ui/widgets/inputs/keypad_sheet';
import { type KeypadResult, typeSum } from '#/ui/widgets/inputs/keypad_text';

const keys: readonly KeyPlace[] = [
  ...[['7'], ['8'], ['9'], ['delete']],
  ...[['4'], ['5'], ['6'], ['+']],
  ...[['1'], ['2'], ['3'], ['-']],
  ...[['clear'], ['0'], ['=', 2]],
] as const;

type Props = {
  close: Close<KeypadResult>;
  /** Whose or which score it is. */
  title?: string;
  defaultOperator?: string;
};

/**
 * Adds up a score. The result also has the sum as it was typed, from which the next opening can go
 * on: `defaultOperator: '10+5'`.
 */
export function CalculatorDialog({ close, title, defaultOperator = '' }: Props) {
  const texts = useTexts();
  return (
    <KeypadSheet
      close={close}
      title={title ?? texts.text('calculator')}
      keys={keys}
      start={defaultOperator}
      type={typeSum}
      display={(text, result) => <Sum text={text} result={result} />}
    />
  );
}

/** What the typed text comes to. A sum also shows how it was typed. */
export const Sum = ({ text, result }: { text: string; result: KeypadResult | null }) => (
  <>
    {/\d[+-]/.test(text) && (
      // A long one shows its end.
      <Box
        sx={{
          flex: 1,
          display: 'flex',
          justifyContent: 'flex-end',
          overflow: 'hidden',
          pr: 1.5,
          borderRight: 1,
          borderColor: 'divider',
        }}
      >
        <Typography
          variant="extrabig"
          component="span"
          noWrap
          sx={{ flexShrink: 0, fontWeight: 500 }}
        >
          {text.replaceAll('-', '−')}
        </Typography>
      </Box>
    )}
    <Typography
      variant="extrabig"
      component="span"
      sx={{ minWidth: 72, color: result || !text ? 'text.primary' : 'error.main' }}
      align="right"
    >
      {result ? String(result.value).replace('-', '−') : '–'}
    </Typography>
  </>
);
