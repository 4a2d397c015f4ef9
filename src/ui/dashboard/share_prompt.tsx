import { useTheme } from '@mui/material';
import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LogsModule } from '#/platform/logs_module';
import { readable } from '#/res/res_theme';
import { type PlaysToShare, SharePromptsViewModel } from '#/ui/dashboard/viewmodels/share_prompts';
import { ShareImagePlayerDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Box } from '#/ui/widgets/elements/box';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * Offers a picture of the games of a time that is just over. It is found out only when the home page
 * stands, so its place is below what scrolls: nothing moves away under a finger.
 */
export function SharePrompt() {
  const { navigator, texts } = useApp();
  const theme = useTheme();
  const { me, lastShareGamesDate, lastShareWeekendGamesDate, load } =
    useViewModel(SharePromptsViewModel);
  const [prompts, setPrompts] = useState<readonly PlaysToShare[]>([]);
  useEffect(() => {
    let isWanted = true;
    load().then(found => isWanted && setPrompts(found), LogsModule.logErrorToDataBase);
    return () => {
      isWanted = false;
    };
  }, [load, me, lastShareGamesDate, lastShareWeekendGamesDate]);
  // One at a time: the weekend's is gone tomorrow, that of the month can wait.
  const prompt = prompts.at(-1);
  if (!prompt) return null;
  const { message, hide, ...shared } = prompt;
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        minHeight: 56,
        pl: 2,
        pr: 0.5,
        borderTop: 1,
        borderColor: 'divider',
      }}
    >
      <Typography variant="small" sx={{ flex: 1 }}>
        {message}
      </Typography>
      <Button
        onClick={() => navigator.push(ShareImagePlayerDialog, shared)}
        sx={{ minHeight: 48, color: readable(theme, theme.palette.primary.main) }}
      >
        {texts.text('share')}
      </Button>
      <IconButton aria-label={texts.text('close')} onClick={hide}>
        <Icon name="close" size={20} />
      </IconButton>
    </Box>
  );
}
