/*
 * Lays out a page as a column: a bar that keeps its height and a main area that takes the rest and
 * scrolls by itself. The back button closes the entry in which the page is drawn, found through
 * the entry context. Safe-area insets pad the top and the bottom.
 */
import { AppBar, Box, IconButton, Toolbar, Typography } from '@mui/material';
import type { ReactNode } from 'react';
import { useContext } from 'react';
import { useApp } from '#/app/app';
import { EntryContext, useClose } from '#/app/entry';
import { Icon } from '#/ui/widgets/icon';

/** The frame of a page: its bar with the way back, a centred title and actions, and its content. */
export function Screen({
  title,
  actions,
  children,
}: {
  title: string;
  actions?: ReactNode;
  children: ReactNode;
}) {
  const { navigator, texts } = useApp();
  const { id } = useContext(EntryContext);
  const close = useClose();
  // The page at the bottom of the stack has nothing to go back to, so it gets no back button.
  const isFirst = navigator.stack[0]?.id === id;
  // The boxes on both sides keep 48 pixels even when empty, which holds the title in the middle
  // without a back button or actions.
  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <AppBar position="relative" sx={{ pt: 'env(safe-area-inset-top)' }}>
        <Toolbar sx={{ px: '4px !important', minHeight: '56px !important' }}>
          <Box sx={{ minWidth: 48 }}>
            {!isFirst && (
              <IconButton color="inherit" aria-label={texts.text('back')} onClick={() => close()}>
                <Icon name="arrow_back" />
              </IconButton>
            )}
          </Box>
          <Typography variant="title" component="h1" align="center" noWrap sx={{ flex: 1 }}>
            {title}
          </Typography>
          <Box sx={{ minWidth: 48 }}>{actions}</Box>
        </Toolbar>
      </AppBar>
      <Box component="main" sx={{ flex: 1, overflow: 'auto', overscrollBehavior: 'contain' }}>
        <Box sx={{ maxWidth: 720, mx: 'auto', pb: 'calc(16px + env(safe-area-inset-bottom))' }}>
          {children}
        </Box>
      </Box>
    </Box>
  );
}
