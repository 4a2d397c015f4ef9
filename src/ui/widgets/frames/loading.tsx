import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { Spinner } from '#/ui/widgets/frames/spinner';

/** Fills a place whose content is on its way, and may say what that is. */
export function Loading({ text }: { text?: string }) {
  return (
    <Box
      sx={{
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 1,
        minHeight: '100%',
        p: 1,
        // What is there in a moment needs no announcement.
        animation: 'appear 200ms 300ms backwards',
        '@keyframes appear': { from: { opacity: 0 } },
      }}
    >
      <Spinner text={text} />
      {text && (
        <Typography variant="normal" align="center">
          {text}
        </Typography>
      )}
    </Box>
  );
}
