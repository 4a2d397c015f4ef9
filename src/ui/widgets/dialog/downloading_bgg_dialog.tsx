import { Box, Typography } from '@mui/material';
import { green } from '@mui/material/colors';
import { useSyncExternalStore } from 'react';
import { useApp } from '#/app/app';
import { BarProgressBackground } from '#/ui/widgets/bar_progress_background';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

/** Follows the long job that is running. The job goes on when the dialog is closed. */
export function DownloadingBGGDialog() {
  const { progress } = useApp();
  const { title, subtitle, itemsDownloaded, itemsForDownloading, workingInBackground } =
    useSyncExternalStore(progress.subscribe, () => progress.progress);
  const counted = itemsDownloaded !== null && itemsForDownloading !== null;
  return (
    <ScaffoldDialog
      badge={<Icon name="sync" size={56} />}
      actions={[{ text: 'continue_using_app' }]}
    >
      <Box
        role="status"
        sx={{ display: 'grid', gap: 1, textAlign: 'center', fontVariantNumeric: 'tabular-nums' }}
      >
        {!workingInBackground && (
          <Box sx={{ color: green[500] }}>
            <Icon name="check_circle" size={48} />
          </Box>
        )}
        <Typography variant="big">{title}</Typography>
        {/* Empty lines stay: the dialog shall not jump with every step. */}
        <Typography variant="normal" noWrap sx={{ minHeight: '1.4em' }}>
          {subtitle}
        </Typography>
        {counted && (
          <>
            <BarProgressBackground percentage={(itemsDownloaded * 100) / itemsForDownloading} />
            <Typography variant="small">
              {itemsDownloaded}/{itemsForDownloading}
            </Typography>
          </>
        )}
      </Box>
    </ScaffoldDialog>
  );
}
