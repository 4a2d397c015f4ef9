import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import type { GalleryItemContent } from '#/models/gallery_item';
import { Box } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** Who posted a picture of BGG, and what they wrote. */
export function GalleryCaption({ content }: { content: GalleryItemContent }) {
  const app = useApp();
  const { username, caption, avatar, link } = content;
  return (
    <Box
      sx={{
        position: 'absolute',
        inset: 'auto 0 0',
        display: 'flex',
        alignItems: 'center',
        gap: 1.5,
        px: 2,
        py: 1,
        pb: 'calc(8px + env(safe-area-inset-bottom))',
        bgcolor: 'rgb(0 0 0 / 0.6)',
      }}
    >
      {avatar && <BoardGameThumbImage url={avatar} size={44} radius={22} />}
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Typography variant="dashboardTitle" component="div" noWrap sx={{ color: 'inherit' }}>
          {username}
        </Typography>
        <Typography
          variant="normal"
          component="div"
          sx={{ color: 'inherit', maxHeight: 120, overflow: 'auto', overflowWrap: 'anywhere' }}
        >
          {caption}
        </Typography>
      </Box>
      <IconButton
        color="inherit"
        aria-label={app.texts.text('open_link')}
        onClick={() => launchUrlOrShowSnackbar(app, link)}
      >
        <Icon name="open_in_new" />
      </IconButton>
    </Box>
  );
}
