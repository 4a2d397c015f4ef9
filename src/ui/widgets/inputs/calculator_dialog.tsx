import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/calculator_dialog.module.css';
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
  /** Names the score that is entered. */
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

/** The value of the typed text. A sum also shows its parts. */
export const Sum = ({ text, result }: { text: string; result: KeypadResult | null }) => (
  <>
    {/\d[+-]/.test(text) && (
      // A long one shows its end.
      <div className={css.typed}>
        <Typography variant="extrabig" component="span" noWrap>
          {text}
        </Typography>
      </div>
    )}
    <Typography
      variant="extrabig"
      component="span"
      className={clsx(css.result, text && !result && css.unfinished)}
      align="right"
    >
      {result?.value ?? '–'}
    </Typography>
  </>
);
