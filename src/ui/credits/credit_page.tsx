/*
 * Draws the page that designers, artists and publishers share: a header with picture and heart,
 * and tabs for the description, the games on BGG and, where they are known, the games of the
 * collection. Data and operations come in as props, and the chosen tab is the only state kept
 * here. The games on BGG are asked for through Loaded, which is mounted only while their tab is
 * open, and they come back as the games prop.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { manipulateColor } from '#/extensions/color';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamePerson } from '#/models/bgg_board_game/board_game_links';
import type { CreditGames } from '#/models/credit_games';
import type { GameState } from '#/models/game_state';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/credits/credit_page.module.css';
import type { creditOperations } from '#/ui/credits/viewmodels/credit_page';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { LongList } from '#/ui/widgets/lists/long_list';
import row from '#/ui/widgets/lists/row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage, Picture } from '#/ui/widgets/pictures/pictures';
import { BGGHtml } from '#/ui/widgets/texts/bgg_html';

type Props = ReturnType<typeof creditOperations> & {
  /**
   * The fields that the page needs of a person and a publisher alike.
   */
  credit: Pick<BoardGamePerson, 'name' | 'description' | 'imageurl'>;
  /** Stands for them when BGG has no picture. */
  icon: IconName;
  /**
   * Null counts as not marked, both for the look of the heart and for what a press does.
   */
  favorite: boolean | null;
  /**
   * Null as long as nothing has arrived. With isWhole false it holds a part of the games, which is
   * shown although others are missing.
   */
  games: CreditGames | null;
  /** The games of the collection. They are unknown for publishers. */
  myGames?: readonly GameState[] | null;
};

/** The page of a person or publisher: BGG's description and their games. */
export function CreditPage({ credit, icon, favorite, games, myGames, ...model }: Props) {
  const texts = useTexts();
  const { primary } = useTheme();
  const [tab, setTab] = useState<'info' | 'games' | 'my_games'>('info');
  const color = manipulateColor(primary, 0.8);
  const name = noInfoIfIsEmpty(texts, credit.name);
  // Undefined leaves the tab out, while null keeps it and shows no list yet. A caller without such
  // games must therefore leave the prop away instead of passing null.
  const tabs = [
    ['info', texts.text('info')],
    ['games', texts.text('games')],
    ...(myGames === undefined ? [] : [['my_games', texts.text('my_games')] as const]),
  ] as const;
  // The heart hands over the present mark, not the wanted one, because toggleFavorite stores the
  // opposite of what it gets. With the negated value a press would change nothing.
  const heart = (
    <IconButton
      color="inherit"
      aria-label={texts.text('favorite')}
      aria-pressed={favorite ?? false}
      onClick={() => model.toggleFavorite(favorite ?? false)}
    >
      <Icon name={favorite ? 'favorite' : 'favorite_border'} />
    </IconButton>
  );
  // An empty description falls back to the text for missing information, since || catches the
  // empty string as well as null. The message for an empty list needs a list that has arrived:
  // with games null the length is undefined, which is not 0.
  return (
    <ItemPage
      color={primary}
      headerColor={color}
      header={
        <PageHeader color={color} title={name} actions={heart} height={200}>
          <div className={css.picture}>
            <Picture sources={[credit.imageurl]} fallback={<Icon name={icon} size={72} />} />
          </div>
        </PageHeader>
      }
      summary={
        <Typography variant="titleGame" component="h1" align="center" className={css.name}>
          {name}
        </Typography>
      }
      tabs={tabs}
      selected={tab}
      onSelected={setTab}
    >
      {tab === 'info' && (
        <div className={css.description}>
          <BGGHtml data={credit.description || texts.text('no_info')} />
        </div>
      )}
      {tab === 'games' && (
        <Loaded
          isLoaded={games !== null}
          isOld={games?.isWhole === false}
          load={model.loadGames}
          nothing={games?.items.length === 0 && texts.text('empty_message')}
        >
          <Games games={games?.items ?? []} onTap={model.openGame} />
        </Loaded>
      )}
      {tab === 'my_games' && myGames && <Games games={myGames} onTap={model.openGame} />}
    </ItemPage>
  );
}

type GamesProps = { games: readonly GameState[]; onTap: (game: GameState) => unknown };

function Games({ games, onTap }: GamesProps) {
  const texts = useTexts();
  // The list of the collection has no Loaded around it, so its message for an empty list comes
  // from here.
  if (games.length === 0) return <Message message={texts.text('empty_message')} />;
  // A game may have no id of the collection. The prefix keeps its key apart from a collection id
  // of the same number: "bgg 12" against 12. The year is drawn by a conditional with null, because
  // a year of 0 before && would be printed as 0.
  return (
    <LongList items={games} rowHeight={76} rowKey={({ id, bggId }) => id ?? `bgg ${bggId}`}>
      {game => (
        <ListItemButton onClick={() => onTap(game)} className={row.pictured}>
          <BoardGameImage game={game} size={60} />
          <div className={row.texts}>
            <b className="headline5 twoLines">{noInfoIfIsEmpty(texts, game.name)}</b>
            {game.yearPublished ? <span className="small">{game.yearPublished}</span> : null}
          </div>
        </ListItemButton>
      )}
    </LongList>
  );
}
