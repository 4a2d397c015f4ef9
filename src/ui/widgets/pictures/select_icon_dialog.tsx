import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { type IconName, ResIcons } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/pictures/select_icon_dialog.module.css';

/** The icons for custom fields. Its result is the name of the chosen one, or null. */
export function SelectIconDialog({ close }: { close: Close<IconName> }) {
  const texts = useTexts();
  return (
    <ScaffoldDialog
      title={texts.text('select_icon')}
      badge={<Icon name="edit" size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      <div className={css.icons}>
        {ResIcons.materialIcons.map(name => (
          <IconButton
            key={name}
            color="inherit"
            aria-label={name.replaceAll('_', ' ')}
            onClick={() => close(name)}
          >
            <Icon name={name} />
          </IconButton>
        ))}
      </div>
    </ScaffoldDialog>
  );
}
