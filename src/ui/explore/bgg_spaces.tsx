import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { Answer } from '#/store/explore';
import { HotnessContainerViewModel } from '#/ui/explore/viewmodels/hotness_container_view_model';
import { RankingContainerViewModel } from '#/ui/explore/viewmodels/ranking_container_view_model';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Loading } from '#/ui/widgets/frames/loading';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { twoLines } from '#/ui/widgets/texts/two_lines';

/** The games that everybody on BGG looks at. */
export function HotnessSpace() {
  const texts = useTexts();
  const { hotness, loadHotness } = useViewModel(HotnessContainerViewModel);
  return (
    <Space title={texts.text('hotness')}>
      <Box sx={room}>
        <Loaded
          small
          isLoaded={hotness !== null}
          isOld={hotness !== null && Answer.isOld(hotness)}
          load={loadHotness}
        >
          <Cards games={hotness?.items ?? []} />
        </Loaded>
      </Box>
    </Space>
  );
}

/** The best-rated games, of the category that the user looked at last. */
export function RankingSpace() {
  const texts = useTexts();
  const { ranking, bggRankingGames, loadRanking } = useViewModel(RankingContainerViewModel);
  const games = (ranking?.items ?? []).map(({ rank, game }) => ({ ...game, rank }));
  return (
    <Space title={texts.text('ranking')}>
      <Box sx={room}>
        <Loaded
          small
          key={bggRankingGames}
          isLoaded={ranking !== null}
          isOld={ranking !== null && Answer.isOld(ranking)}
          load={() => loadRanking(bggRankingGames)}
          nothing={games.length === 0 && texts.text('empty_message')}
        >
          <Cards games={games} />
        </Loaded>
      </Box>
    </Space>
  );
}

/** Kept from the start, so that nothing below moves when the games come. */
const room = { display: 'grid', minHeight: 208 };

type Card = Readonly<{ id: number; rank: number; name: string; thumbnail: string }>;

function Cards({ games }: { games: readonly Card[] }) {
  const texts = useTexts();
  const { opening, open } = useOpenBGGGame();
  return (
    <Box sx={{ minWidth: 0 }}>
      <Strip>
        {games.map(({ id, rank, name, thumbnail }) => (
          <ButtonBase key={id} onClick={() => open(id)} sx={card}>
            <Box sx={{ height: 140 }}>
              {opening === id ? (
                <Loading />
              ) : (
                <BoardGameThumbImage url={thumbnail} name={name} radius={0} />
              )}
            </Box>
            <b>{rank}</b>
            <Box component="span" sx={{ ...twoLines, m: 1, height: 40, typography: 'normal' }}>
              {noInfoIfIsEmpty(texts, name)}
            </Box>
          </ButtonBase>
        ))}
      </Strip>
    </Box>
  );
}

const card = {
  display: 'block',
  width: 120,
  border: 1,
  borderColor: 'divider',
  borderRadius: 4,
  overflow: 'hidden',
  textAlign: 'left',
  // The place, over the cover.
  '& > b': {
    position: 'absolute',
    top: 0,
    left: 0,
    minWidth: 32,
    p: '6px 8px',
    borderRadius: '0 0 8px 0',
    textAlign: 'center',
    fontSize: 14,
    color: 'white',
    bgcolor: 'rgba(0, 0, 0, 0.7)',
  },
};
