/*
 * Shows a title, a message and one button, whose label and effect come from the caller.
 */
import css from '#/app/notice.module.css';
import { AppThemeProvider } from '#/app/theme';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';

/** The message that replaces the application when it cannot run here. */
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
  // The theme follows SYSTEM with colour index 0 instead of a stored choice, so the caller need
  // not know the user's settings.
  return (
    <AppThemeProvider choice="SYSTEM" colorIndex={0}>
      <main className={css.page}>
        <Typography variant="title" component="h1" align="center">
          {title}
        </Typography>
        <Typography variant="normal" component="p" align="center">
          {message}
        </Typography>
        <Button variant="contained" onClick={onAction}>
          {action}
        </Button>
      </main>
    </AppThemeProvider>
  );
}
