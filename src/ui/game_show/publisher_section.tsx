/*
 * Shows what a publisher says of its game, first as a banner that leads to the section and then as
 * the section itself. Both read the publisher from the model and draw nothing when there is none,
 * so callers can place them without asking. Links open through one helper, which tells the user if
 * that fails.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { ResData } from '#/res/res_data';
import css from '#/ui/game_show/publisher_section.module.css';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { Button, ButtonBase } from '#/ui/widgets/elements/buttons';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** Leads from the facts about a game to what its publisher says of it. */
export function PublisherBanner({ model: { publisher }, onSelected }: GameSectionProps) {
  const { texts } = useApp();
  // This comes after the hook, because React needs the same hooks in the same order on each
  // render, also when a publisher turns up later.
  if (!publisher) return null;
  return (
    <li>
      <ListItemButton onClick={() => onSelected('INFO_PUBLISHER')}>
        <span className={css.banner}>
          <BoardGameThumbImage url={publisher.image} size={60} />
          <span className={css.names}>
            <span className="normal">
              {texts.replaceText('published_by', '%%PUBLISHER%%', publisher.name)}
            </span>
            {publisher.caption && <span className="small">{publisher.caption}</span>}
          </span>
          <Icon name="chevron_right" size={20} />
        </span>
      </ListItemButton>
    </li>
  );
}

/** The publisher's text about the game, with links for feedback and to more of it. */
export function PublisherSection({ game, model: { publisher } }: GameSectionProps) {
  const app = useApp();
  const { texts } = app;
  if (!publisher) return null;
  const { name, image, paragraphs, video, url } = publisher;
  // The first two paragraphs have fixed places around the button for rating, and the rest follow
  // the video. Of four texts, the third and fourth end up in others; of one text, second is
  // undefined and others is empty.
  const [first, second, ...others] = paragraphs;
  // Gives a handler for the address instead of opening it, so it can be called while rendering.
  const open = (address: string) => () => launchUrlOrShowSnackbar(app, address);
  return (
    <div className={css.section}>
      <BoardGameThumbImage url={image} size={120} />
      <Paragraph text={first} />
      <Button variant="outlined" onClick={open(ResData.bggGamePage + game.bggId)}>
        {texts.text('rate_game_in_bgg')}
      </Button>
      <Paragraph text={second} />
      {video && (
        <ButtonBase
          onClick={open(video.url)}
          aria-label={texts.text('watch_video')}
          className={css.video}
        >
          <BoardGameThumbImage url={video.image} radius={0} />
          <span className={css.play}>
            <Icon name="play_arrow" size={40} />
          </span>
        </ButtonBase>
      )}
      {others.map(text => (
        <Paragraph key={text} text={text} />
      ))}
      {url && (
        <Button variant="outlined" onClick={open(url)}>
          {texts.replaceText('view_at_publisher', '%%PUBLISHER%%', name)}
        </Button>
      )}
    </div>
  );
}

/**
 * A missing or empty text comes back as it is, and React draws nothing for it, so no empty
 * paragraph takes up space.
 */
const Paragraph = ({ text }: { text: string | undefined }) =>
  text && <p className={clsx('normal', css.paragraph)}>{text}</p>;
