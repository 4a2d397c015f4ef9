/*
 * Wraps a labelled text field whose text the caller owns and adds a button that empties it. Typing
 * and clearing both go through `onChanged`, so the caller needs no separate case for clearing.
 */
import { useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { name: TextKey; value: string; onChanged: (text: string) => void };

/** A field for a text that was proposed: a tap empties it. */
export function ClearableField({ name, value, onChanged }: Props) {
  const texts = useTexts();
  // Reports an empty text; once that comes back as `value`, the button goes away, as there is
  // nothing left to clear.
  const clear = (
    <IconButton
      color="inherit"
      aria-label={texts.withValue('clear', texts.text(name))}
      onClick={() => onChanged('')}
    >
      <Icon name="close" size={18} />
    </IconButton>
  );
  return (
    <LabeledField
      label={texts.text(name)}
      value={value}
      onChanged={onChanged}
      end={value !== '' && clear}
    />
  );
}
