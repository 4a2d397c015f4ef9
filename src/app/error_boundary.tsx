import { Box, Button, Typography } from '@mui/material';
import { Component, type ReactNode } from 'react';
import { AppContext } from '#/app/app';
import { LogsModule } from '#/platform/logs_module';

/** A page that cannot be drawn says so and can be tried again; the others go on. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  static override contextType = AppContext;
  declare context: React.ContextType<typeof AppContext>;
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: Error) {
    LogsModule.logErrorTo(error, 'A page could not be drawn');
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    const texts = this.context?.texts;
    return (
      <Box sx={{ height: '100%', display: 'grid', placeContent: 'center', gap: 2, p: 4 }}>
        <Typography align="center">{texts?.text('error_message')}</Typography>
        <Button variant="outlined" onClick={() => this.setState({ failed: false })}>
          {texts?.text('try_again')}
        </Button>
      </Box>
    );
  }
}
