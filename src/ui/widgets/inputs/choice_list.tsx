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
          <ListItemButton
            selected={value === selected}
            aria-current={value === selected}
            onClick={() => onSelected(value)}
            className={css.row}
          >
            {selected !== undefined &&
              (value === selected ? (
                <Icon name="check" size={20} />
              ) : (
                <span style={{ width: 20 }} />
              ))}
            <ListItemText primary={text} primaryStyle="normal" />
          </ListItemButton>
        </li>
      ))}
    </List>
  );
}
