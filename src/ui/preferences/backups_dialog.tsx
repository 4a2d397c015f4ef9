import { useEffect, useState } from 'react';
import { type App, useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useReading } from '#/app/use_reading';
import { inTurn } from '#/async/in_turn';
import { getHumanDateTimeStringLang, parseISO } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import { Backup } from '#/services/backup/backup';
import css from '#/ui/preferences/backups_dialog.module.css';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';
import { Icon } from '#/ui/widgets/pictures/icon';

const actions = ['share', 'restore', 'delete'] as const;

/** The chosen backup, and the action for it. */
type BackupChoice = Readonly<{ file: File; action: (typeof actions)[number] }>;

const readBackups = ({ files }: App) => files.getBackupFilesOnApp();

/** The backups that are kept on this device, the newest first. Its result is a `BackupChoice`. */
export function BackupsDialog({ close }: { close: Close<BackupChoice> }) {
  const { texts } = useApp();
  const [backups] = useReading([], readBackups);
  return (
    <ScaffoldDialog
      title={texts.text('view_backups')}
      badge={<Icon name="backup" size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      {backups?.length === 0 && (
        <Typography variant="normal" component="p" align="center">
          {texts.text('empty_message_backup_app')}
        </Typography>
      )}
      {backups?.map(file => (
        <BackupItem key={file.name} file={file} onChosen={action => close({ file, action })} />
      ))}
    </ScaffoldDialog>
  );
}

function BackupItem({
  file,
  onChosen,
}: {
  file: File;
  onChosen: (action: BackupChoice['action']) => void;
}) {
  const { texts } = useApp();
  const date = getHumanDateTimeStringLang(
    texts,
    parseISO(new Date(file.lastModified).toISOString()),
  );
  const content = useContent(file);
  return (
    <div className={css.backup}>
      <div className="texts">
        <Typography variant="headline5" component="div">
          {date}
        </Typography>
        <Typography variant="small" component="div" className={css.content}>
          {content}
        </Typography>
      </div>
      <CustomPopupMenu
        label={texts.withValue('more_options', date)}
        items={actions.map(action => ({ title: texts.text(action), run: () => onChosen(action) }))}
      />
    </div>
  );
}

/** The content of a backup, by its kind. Opening archives would take long. */
function useContent(file: File): string {
  const { texts } = useApp();
  const kind = file.name.split('.').at(-1)?.toUpperCase();
  const isArchive = kind !== 'JSON';
  const [content, setContent] = useState(
    isArchive ? `${texts.text('backup_with_images')} · ${kind}` : '',
  );
  useEffect(() => {
    let isOpen = true;
    const read = async () => {
      const backup = isOpen ? await Backup.getBackupFromJson(file) : null;
      if (!backup) return;
      // No count of games includes those that have left the collection.
      const visible = backup.games.filter(game => game.visible === 1);
      const games = texts.replaceText('count_games', '0', visible.length);
      const plays = texts.replaceText('count_plays', '0', getQuantityPlays(backup.plays));
      setContent(`${games} · ${plays}`);
    };
    // A large log is a large text: more than one of them at a time would be hard on a phone.
    if (!isArchive) void inTurn('read backups', read);
    return () => {
      isOpen = false;
    };
  }, [file, isArchive, texts]);
  return content;
}
