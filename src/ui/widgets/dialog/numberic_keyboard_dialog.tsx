/*
 * Sets up the shared keypad sheet for whole numbers: it supplies the layout, the starting text and
 * the rule by which a key changes the text.
 */
import { Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import { type KeyPlace, KeypadSheet } from '#/ui/widgets/dialog/keypad_sheet';
import { typeNumber } from '#/ui/widgets/dialog/keypad_text';

/**
 * The numbers after a key are the columns and rows it covers. Together the keys take 16 cells, a
 * full grid of four by four, so a wider key needs room from another.
 */
const keys: readonly KeyPlace[] = [
  ...[['7'], ['8'], ['9'], ['delete', 1, 2]],
  ...[['4'], ['5'], ['6']],
  ...[['1'], ['2'], ['3'], ['ok', 1, 2]],
  ...[['clear'], ['0', 2]],
] as const;

/** Asks for a whole number: `await navigator.push<KeypadResult>(<NumbericKeyboardDialog defaultOperator="60" />)`. */
export function NumbericKeyboardDialog({ defaultOperator = '' }: { defaultOperator?: string }) {
  const texts = useTexts();
  return (
    <KeypadSheet
      title={texts.text('numberic_keyboard')}
      keys={keys}
      start={defaultOperator}
      type={typeNumber}
      display={text => (
        <Typography variant="extrabig" component="span" noWrap>
          {text}
        </Typography>
      )}
    />
  );
}
