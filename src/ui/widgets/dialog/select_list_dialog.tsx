import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { ChoiceList } from '#/ui/widgets/dialog/choice_list';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

/** A list of texts to choose from. Its result is the position of the chosen one, or null. */
export function SelectListDialog({ items }: { items: readonly string[] }) {
  const texts = useTexts();
  const close = useClose<number>();
  return (
    <ScaffoldDialog
      label={texts.text('select_option')}
      badge={<Icon name="add" size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      <ChoiceList
        choices={items.map((item, position) => [String(position), item])}
        onSelected={position => close(Number(position))}
      />
    </ScaffoldDialog>
  );
}
