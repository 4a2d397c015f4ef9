/*
 * Lays out a page with a header, a name and a subtitle above a row of tabs, and shows the content
 * of one tab at a time. The only state kept here is the selected tab; plays, pictures, standings
 * and menu all come from the caller. Whatever tab is open, its content sits inside `Loaded`, which
 * is told whether the plays have been read. A tap on a play pushes the page of that play.
 */
import { type ReactNode, useCallback, useState } from 'react';
import { useApp } from '#/app/app';
import { getQuantityPlays } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { ImageState } from '#/models/image_state';
import type { PlayState } from '#/models/play_state';
import css from '#/ui/widgets/competition/competition_page.module.css';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PhotoGrid } from '#/ui/widgets/pictures/photo_grid';
import { PlayRows } from '#/ui/widgets/plays/play_rows';

/**
 * 'games' is offered as a tab only when the caller passes `games`, and its content comes from
 * there too.
 */
type Tab = 'info' | 'plays' | 'games' | 'images';

type Props = {
  color: string;
  headerColor?: string;
  /** A `PageHeader`. */
  header: ReactNode;
  name: string;
  subtitle: string;
  /** null until they have been read. */
  plays: readonly PlayState[] | null;
  images: readonly ImageState[];
  /**
   * The content of the 'info' tab, which is the one open at first.
   */
  standings: ReactNode;
  menu: readonly AnimatedButtonContent[];
  /** For competitions with several games. */
  games?: Readonly<{ count: number; content: ReactNode }>;
};

/** The page of a league, a campaign or a game night. */
export function CompetitionPage({
  color,
  headerColor = color,
  header,
  name,
  subtitle,
  plays,
  images,
  standings,
  games,
  menu,
}: Props) {
  const { navigator, texts } = useApp();
  const [selected, setSelected] = useState<Tab>('info');
  // Stays the same function as long as the navigator does, so switching tabs does not hand
  // `PlayRows` a new `onTap`. `void` drops the result of the push, as nothing here waits for the
  // play page to close.
  const openPlay = useCallback(
    (play: PlayState) => void navigator.push('/play', play),
    [navigator],
  );
  // null and an empty list both count as no plays in the tab title and both choose the
  // `plays_empty` message; only `isLoaded` tells them apart. The number of plays comes from
  // `getQuantityPlays`, not from the length of the list, while the number of games is shown as
  // given.
  return (
    <ItemPage
      color={color}
      headerColor={headerColor}
      header={header}
      summary={
        <>
          <Typography variant="titleGame" component="h1" align="center" className={css.name}>
            {noInfoIfIsEmpty(texts, name)}
          </Typography>
          <Typography variant="small" component="p" align="center" className={css.subtitle}>
            {subtitle}
          </Typography>
        </>
      }
      tabs={[
        ['info', texts.text('info')],
        ['plays', texts.replaceText('count_plays', '0', getQuantityPlays(plays ?? []))],
        ...(games ? [['games', texts.replaceText('count_games', '0', games.count)] as const] : []),
        ['images', texts.text('images')],
      ]}
      selected={selected}
      onSelected={setSelected}
      menu={menu}
    >
      <Loaded isLoaded={plays !== null}>
        {selected === 'info' && standings}
        {selected === 'plays' &&
          (plays?.length ? (
            <PlayRows plays={plays} onTap={openPlay} />
          ) : (
            <Message message={texts.text('plays_empty')} />
          ))}
        {selected === 'games' && games?.content}
        {selected === 'images' && <PhotoGrid images={images} />}
      </Loaded>
    </ItemPage>
  );
}

/** In the bar of the page. There is nothing to share before the first play. */
export function ShareButton({ onPressed }: { onPressed: () => void }) {
  // `useApp` is a hook, even inside the markup: it has to run on every render, so it must not end
  // up behind a condition.
  return (
    <IconButton color="inherit" aria-label={useApp().texts.text('share')} onClick={onPressed}>
      <Icon name="share" />
    </IconButton>
  );
}
