/*
 * Draws a page where the user sorts, removes and adds entries, and the dialog that offers the
 * entries still to be added. It keeps no copy of either list: changes go out through the
 * callbacks, and the caller has to pass new `chosen` and `others` for them to show. The id picked
 * in the dialog travels back through `close` as the result of the awaited push.
 */
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showSnackbar } from '#/app/feedback';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/preferences/choose_and_order.module.css';
import { OrderPage } from '#/ui/preferences/order_page';
import { PreferenceItem } from '#/ui/preferences/preference_items';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { SortableList } from '#/ui/widgets/lists/sortable_list';
import { Icon } from '#/ui/widgets/pictures/icon';

/** So many entries have to stay, or the page that shows them would be almost empty. */
const fewest = 2;

type Choice<Id> = Readonly<{ id: Id; icon: IconName; title: string; subtitle?: string }>;

type Props<Id> = {
  title: string;
  /** In their order. */
  chosen: readonly Choice<Id>[];
  /** Items that can be added. */
  others: readonly Choice<Id>[];
  /**
   * Both arguments are ids, not positions, so the caller has to look up where they stand in its
   * own list.
   */
  move: (moved: Id, target: Id) => void;
  add: (id: Id) => void;
  remove: (id: Id) => void;
  /**
   * Goes to the order page as `onReset`, and may be left out.
   */
  reset?: () => void;
};

/** A page on which the user chooses what is shown elsewhere, and in which order. */
export function ChooseAndOrder<Id extends string>(props: Props<Id>) {
  const { title, chosen, others, move, add, remove, reset } = props;
  const app = useApp();
  const { navigator, texts } = app;

  const removeOne = (id: Id) => {
    // The length is checked before the removal: with 3 chosen one may go and 2 stay, while with 2
    // the press ends in the error message.
    if (chosen.length > fewest) remove(id);
    else showSnackbar(app, texts.text('minimun_sections_msg'), { error: true });
  };
  const choose = async () => {
    // Nothing left to add means a message instead of a dialog with an empty list.
    if (others.length === 0) return showSnackbar(app, texts.text('empty_sections_msg'));
    const id = await navigator.push(AddDialog<Id>, { choices: others });
    // Leaving without a choice yields no id, and then nothing is added.
    if (id) add(id);
  };

  const items = chosen.map(({ id, icon, title: name, subtitle = '' }) => ({
    id,
    icon: <Icon name={icon} size={30} />,
    title: name,
    subtitle,
    action: (
      <IconButton
        aria-label={texts.withValue('delete', name)}
        onClick={() => removeOne(id)}
        className={css.remove}
      >
        <Icon name="delete_outlined" />
      </IconButton>
    ),
  }));
  return (
    <OrderPage title={title} onReset={reset}>
      <SortableList items={items} onMoved={move} />
      <Button onClick={choose} startIcon={<Icon name="add" />} className={css.add}>
        {texts.text('add')}
      </Button>
    </OrderPage>
  );
}

type AddProps<Id> = { close: Close<Id>; choices: readonly Choice<Id>[] };

/**
 * `id` is split off from the rest because it serves as the key and as the result, while the other
 * fields go to the item as they are.
 */
function AddDialog<Id extends string>({ close, choices }: AddProps<Id>) {
  const { texts } = useApp();
  return (
    <ScaffoldDialog
      label={texts.text('add')}
      badge={<Icon name="add" size={60} />}
      actions={[{ text: 'cancel' }]}
    >
      <List disablePadding>
        {choices.map(({ id, ...choice }) => (
          <PreferenceItem key={id} {...choice} onPressed={() => close(id)} />
        ))}
      </List>
    </ScaffoldDialog>
  );
}
