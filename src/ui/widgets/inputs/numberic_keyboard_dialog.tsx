/*
 * Sets up the keypad sheet for a single whole number: digits without signs, and typeNumber as the
 * rule for each key.
 */
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { type KeyPlace, KeypadSheet } from '#/ui/widgets/inputs/keypad_sheet';
import { type KeypadResult, typeNumber } from '#/ui/widgets/inputs/keypad_text';

/** For whole numbers. */
export const numberKeys: readonly KeyPlace[] = [
  ...[['7'], ['8'], ['9'], ['delete', 1, 2]],
  ...[['4'], ['5'], ['6']],
  ...[['1'], ['2'], ['3'], ['ok', 1, 2]],
  ...[['clear'], ['0', 2]],
] as const;

/**
 * defaultOperator is the text shown at first. Over "12", the key 5 starts anew and gives "5",
 * while delete goes on from it and leaves "1".
 */
type Props = { close: Close<KeypadResult>; defaultOperator?: string };

/** Asks for a whole number. */
export function NumbericKeyboardDialog({ close, defaultOperator = '' }: Props) {
  const texts = useTexts();
  return (
    <KeypadSheet
      close={close}
      title={texts.text('numberic_keyboard')}
      keys={numberKeys}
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
