import type { Close } from '#/app/dialog';
import type { RangeImageType } from '#/models/enumerations';
import { ChoiceList } from '#/ui/widgets/dialog/choice_list';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

type Props = {
  close: Close<RangeImageType>;
  title: string;
  selected: RangeImageType;
  describe: (type: RangeImageType) => string;
};

/** How large or how good photos are kept. Its result is the chosen level. */
export function RangeImageTypeDialog({ close, title, selected, describe }: Props) {
  const levels = ['HIGH', 'NORMAL', 'LOW'] as const;
  return (
    <ScaffoldDialog
      badge={<Icon name="image" size={60} />}
      title={title}
      actions={[{ text: 'cancel' }]}
    >
      <ChoiceList
        choices={levels.map(level => [level, describe(level)])}
        selected={selected}
        onSelected={close}
      />
    </ScaffoldDialog>
  );
}
