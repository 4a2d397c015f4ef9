import { List, ListItemButton, ListItemText } from '#/ui/widgets/elements/list';
import css from '#/ui/widgets/inputs/choice_list.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The rows of a dialog in which one of several values is chosen; the current one has a check mark. */
export function ChoiceList<T extends string>({
  choices,
  selected,
  onSelected,
}: {
  choices: readonly (readonly [value: T, text: string])[];
  selected?: T | null;
  onSelected: (value: T) => void;
}) {
  return (
    <List disablePadding>
      {choices.map(([value, text]) => (
        <li key={value}>
          <ChoiceRow
            text={text}
            {...(selected !== undefined && { isSelected: value === selected })}
            onSelected={() => onSelected(value)}
          />
        </li>
      ))}
    </List>
  );
}

type RowProps = {
  text: string;
  /** Left out where the list has no current choice. */
  isSelected?: boolean;
  onSelected: () => void;
};

export const ChoiceRow = ({ text, isSelected, onSelected }: RowProps) => (
  <ListItemButton
    selected={isSelected ?? false}
    aria-current={isSelected ?? false}
    onClick={onSelected}
    className={css.choice}
  >
    {isSelected !== undefined &&
      (isSelected ? <Icon name="check" size={20} /> : <span className={css.unmarked} />)}
    <ListItemText primary={text} primaryStyle="normal" />
  </ListItemButton>
);
