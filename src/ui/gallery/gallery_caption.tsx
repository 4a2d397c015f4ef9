/*
 * Shows who posted a picture and what they wrote, next to a button that opens the picture's link.
 * It holds no state of its own: everything comes from content, so the caller draws it only for
 * items that have some.
 */
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import type { GalleryItemContent } from '#/models/gallery_item';
import css from '#/ui/gallery/gallery_caption.module.css';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** The author and the text of a picture of BGG. */
export function GalleryCaption({ content }: { content: GalleryItemContent }) {
  const app = useApp();
  // Without an avatar only the image is left out, and the texts stay. Its radius of 22 is half the
  // size of 44, which makes a circle.
  const { username, caption, avatar, link } = content;
  return (
    <div className={css.caption}>
      {avatar && <BoardGameThumbImage url={avatar} size={44} radius={22} />}
      <div className={css.texts}>
        <Typography variant="dashboardTitle" component="div" noWrap>
          {username}
        </Typography>
        <Typography variant="normal" component="div" className={css.text}>
          {caption}
        </Typography>
      </div>
      <IconButton
        color="inherit"
        aria-label={app.texts.text('open_link')}
        onClick={() => launchUrlOrShowSnackbar(app, link)}
      >
        <Icon name="open_in_new" />
      </IconButton>
    </div>
  );
}
