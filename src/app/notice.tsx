import { CssBaseline, ThemeProvider, useMediaQuery } from '@mui/material';
import { ResColors } from '#/res/res_colors';
import { ResTheme } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';

/** What stands in place of the application when it cannot run here. */
export function Notice({
  title,
  message,
  action,
  onAction,
}: {
  title: string;
  message: string;
  action: string;
  onAction: () => void;
}) {
  const dark = useMediaQuery('(prefers-color-scheme: dark)', { noSsr: true });
  const build = dark ? ResTheme.darkTheme : ResTheme.lightTheme;
  return (
    <ThemeProvider theme={build(ResColors.getThemeColor(0), ResColors.getThemeAccentColor(0))}>
      <CssBaseline enableColorScheme />
      <Box
        component="main"
        sx={{ height: '100%', display: 'grid', placeContent: 'center', gap: 2, p: 4 }}
      >
        <Typography variant="title" component="h1" align="center">
          {title}
        </Typography>
        <Typography variant="normal" component="p" align="center">
          {message}
        </Typography>
        <Button variant="contained" onClick={onAction} sx={{ justifySelf: 'center' }}>
          {action}
        </Button>
      </Box>
    </ThemeProvider>
  );
}
