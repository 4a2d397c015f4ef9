import type { IconName } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { Icon } from '#/ui/widgets/pictures/icon';

type Item = Readonly<{ id: number; name: string }>;

type Props<I extends Item> = {
  icon: IconName;
  title: string;
  items: readonly I[];
  subtitle: (item: I) => string;
  /** Stands above the items. */
  message?: string | undefined;
  /** Stands in place of the items when there are none, and says where to get one. */
  emptyMessage: string;
  onSelected: (item: I) => void;
};

/** The frame of the dialogs that put a play into something larger. */
export const ItemDialog = <I extends Item>({
  icon,
  title,
  items,
  subtitle,
  message,
  emptyMessage,
  onSelected,
}: Props<I>) => (
  <ScaffoldDialog
    title={title}
    badge={<Icon name={icon} size={56} />}
    message={items.length === 0 ? emptyMessage : message}
    actions={[{ text: 'cancel' }]}
  >
    {items.map(item => (
      <SelectableRow
        key={item.id}
        title={item.name}
        subtitle={subtitle(item)}
        onTap={() => onSelected(item)}
      />
    ))}
  </ScaffoldDialog>
);
