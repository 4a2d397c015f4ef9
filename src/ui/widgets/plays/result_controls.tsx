/*
 * Offers the inputs for a result: a number field, a score field built on it with a calculator at
 * its end, and a large tick box. None of them keeps a value of its own; each shows what its parent
 * passes and reports changes through onChanged. Numbers travel as text, so a half-typed or wrong
 * entry can stay visible, and a parent can ask isWhole before it stores one.
 */
import type { ReactNode } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { amber } from '#/res/hues';
import type { IconName } from '#/res/res_icons';
import { ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CalculatorDialog } from '#/ui/widgets/inputs/calculator_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/plays/result_controls.module.css';

type ScoreProps = { value: string; onChanged: (value: string) => void };

/** Points, typed or added up. */
export function ScoreField({ value, onChanged }: ScoreProps) {
  const { navigator, texts } = useApp();
  const calculate = async () => {
    // The calculator starts with the text of the field. Leaving it without a result keeps the
    // score. The test is on the result object, not on its value, so a sum of 0 still arrives as
    // "0".
    const result = await navigator.push(CalculatorDialog, { defaultOperator: value });
    if (result) onChanged(String(result.value));
  };
  return (
    <NumberField
      label={texts.text('score')}
      value={value}
      signed
      onChanged={onChanged}
      end={
        <IconButton color="inherit" aria-label={texts.text('calculator')} onClick={calculate}>
          <Icon name="calculate" />
        </IconButton>
      }
    />
  );
}

type NumberFieldProps = {
  label: string;
  /**
   * The text as it stands in the field, which need not be a number.
   */
  value: string;
  /**
   * Passed on to onlyDigits, it matters for scores, which can be below zero.
   */
  signed?: boolean;
  onChanged: (value: string) => void;
  end?: ReactNode;
};

/** An empty field counts as whole: the number is optional. */
export const isWhole = (text: string): boolean => text === '' || readInteger(text) !== null;

/**
 * A digit followed by a point or comma keeps the typed text as it is, so "7.5" reaches the parent
 * unchanged and is then judged by isWhole. Other input goes through onlyDigits first. The alert
 * depends on the value that the parent passes back, not on what was just typed.
 */
export function NumberField({ value, signed = false, onChanged, ...props }: NumberFieldProps) {
  const texts = useTexts();
  return (
    <div>
      <LabeledField
        keyboard="numeric"
        value={value}
        // Without their point, seven and a half would become 75.
        onChanged={typed => onChanged(/\d[.,]/.test(typed) ? typed : onlyDigits(typed, signed))}
        {...props}
      />
      {!isWhole(value) && (
        <Typography variant="small" role="alert" className={css.problem}>
          {texts.text('no_number')}
        </Typography>
      )}
    </div>
  );
}

type MarkProps = {
  icon: IconName;
  text: TextKey;
  value: boolean;
  onChanged: (value: boolean) => void;
};

/** A box to tick, large and with a picture. */
export const Mark = ({ icon, text, value, onChanged }: MarkProps) => (
  <ButtonBase
    role="checkbox"
    aria-checked={value}
    onClick={() => onChanged(!value)}
    className={css.mark}
  >
    <Icon name={icon} size={28} {...(value && { color: amber[700] })} />
    <Typography variant="normal" component="span">
      {useTexts().text(text)}
    </Typography>
  </ButtonBase>
);
