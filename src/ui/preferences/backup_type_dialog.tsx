/*
 * Offers one row for each kind of backup, and a tap closes the dialog with that kind. Rows are
 * built from a table, so a new kind needs an entry there and no new markup.
 */
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import type { BackupType } from '#/services/backup/backup_files';
import css from '#/ui/preferences/backup_type_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * Each entry holds the kind, the icon, the title and the message. The type check rejects unknown
 * kinds and text keys, while the literal types are kept.
 */
const types = [
  ['JSON', 'text_fields', 'backup_json_title', 'backup_json_msg'],
  ['ZIP', 'image', 'backup_images_title', 'backup_images_msg'],
  ['TAR', 'image', 'backup_images_title', 'backup_tar_msg'],
] as const satisfies readonly (readonly [BackupType, IconName, TextKey, TextKey])[];

/** Asks what a new backup shall hold. Its result is the kind of the file. */
export function BackupTypeDialog({ close }: { close: Close<BackupType> }) {
  const texts = useTexts();
  // ZIP and TAR share a title, so the ending is added to tell them apart: TAR gives (.tar).
  return (
    <ScaffoldDialog
      label={texts.text('create_backup')}
      badge={<Icon name="backup" size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      <Typography variant="normal" component="p" align="center" className={css.message}>
        {texts.text('backup_types_msg')}
      </Typography>
      {types.map(([type, icon, title, message]) => (
        <SelectableRow
          key={type}
          leading={<Icon name={icon} />}
          title={`${texts.text(title)} (.${type.toLowerCase()})`}
          subtitle={texts.text(message)}
          onTap={() => close(type)}
        />
      ))}
    </ScaffoldDialog>
  );
}
