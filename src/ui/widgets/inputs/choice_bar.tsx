/*
 * Turns a list of values and text keys into a group of toggle buttons and marks the one whose
 * value equals `selected`. The bar holds no selection itself: a press only reports the value, and
 * the mark moves once the caller passes it back.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import css from '#/ui/widgets/inputs/choice_bar.module.css';

type Props<Value> = {
  /** The name for screen readers. */
  label: string;
  /**
   * The value is also the React key of its button, so no value may occur twice.
   */
  choices: readonly (readonly [value: Value, text: TextKey])[];
  selected: Value;
  /**
   * Runs for a press on the selected button too; nothing here filters that out.
   */
  onSelected: (value: Value) => void;
  color: string;
  small?: boolean;
};

/** A few buttons side by side, of which one is pressed. */
export function ChoiceBar<Value extends string>(props: Props<Value>) {
  const { label, choices, selected, onSelected, color, small = false } = props;
  const texts = useTexts();
  return (
    <div role="group" aria-label={label} className={clsx(css.bar, small && css.small)}>
      {choices.map(([value, text]) => (
        <ActionButtonDialog
          key={value}
          toggles
          small={small}
          color={color}
          text={texts.text(text)}
          selected={value === selected}
          onPressed={() => onSelected(value)}
        />
      ))}
    </div>
  );
}
