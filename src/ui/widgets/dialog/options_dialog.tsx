import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { ChoiceList } from '#/ui/widgets/dialog/choice_list';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

/** What can be done with something. Its result is the position of the chosen option, or null. */
export function OptionsDialog({ options }: { options: readonly string[] }) {
  const texts = useTexts();
  const close = useClose<number>();
  return (
    <ScaffoldDialog
      label={texts.text('select_option')}
      badge={<Icon name="list" size={56} />}
      actions={[{ text: 'ok' }]}
    >
      <ChoiceList
        choices={options.map((option, position) => [String(position), option])}
        onSelected={position => close(Number(position))}
      />
    </ScaffoldDialog>
  );
}
