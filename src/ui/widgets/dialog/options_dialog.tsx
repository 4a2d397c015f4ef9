import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { ChoiceList } from '#/ui/widgets/dialog/choice_list';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

type Props = {
  close: Close<number>;
  options: readonly string[];
};

/** What can be done with something. Its result is the position of the chosen option, or null. */
export function OptionsDialog({ close, options }: Props) {
  const texts = useTexts();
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
