import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { ChoiceList } from '#/ui/widgets/inputs/choice_list';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<number>;
  /** The name of the choice. */
  title?: string;
  /** What it is about. */
  message?: string;
  items: readonly string[];
};

/** A list of texts to choose from. Its result is the position of the chosen one, or null. */
export function SelectListDialog({ close, title, message, items }: Props) {
  const texts = useTexts();
  return (
    <ScaffoldDialog
      {...(title ? { title } : { label: texts.text('select_option') })}
      badge={<Icon name="list" size={56} />}
      message={message}
      actions={[{ text: 'cancel' }]}
    >
      <ChoiceList
        choices={items.map((item, position) => [String(position), item])}
        onSelected={position => close(Number(position))}
      />
    </ScaffoldDialog>
  );
}
