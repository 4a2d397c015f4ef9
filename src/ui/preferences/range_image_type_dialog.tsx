/*
 * Offers three levels for photos, with wording that the caller supplies through `describe`, so one
 * dialog can serve settings that explain the levels differently. It stores nothing itself.
 */
import type { Close } from '#/app/dialog';
import type { RangeImageType } from '#/models/enumerations';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { ChoiceList } from '#/ui/widgets/inputs/choice_list';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  /**
   * Handed straight to the list as its selection handler, so one tap both picks the level and
   * closes the dialog.
   */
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
