/*
 * Draws two strips of BGG games, the hotness list and a ranking. Both follow the same path: take
 * the stored answer from a view model, ask for a new one when it is absent or old, and give the
 * games to Cards. Cards opens a game's page on a tap and draws nothing for an empty list, so a
 * space appears once there are games to show.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { Answer } from '#/store/explore';
import css from '#/ui/explore/bgg_spaces.module.css';
import { HotnessContainerViewModel } from '#/ui/explore/viewmodels/hotness_container_view_model';
import { RankingContainerViewModel } from '#/ui/explore/viewmodels/ranking_container_view_model';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { useAsking } from '#/ui/widgets/frames/use_asking';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** The games that everybody on BGG looks at. */
export function HotnessSpace() {
  const { hotness, loadHotness } = useViewModel(HotnessContainerViewModel);
  // An old answer is still drawn by the next line while a new one is asked for; a missing one
  // counts as an empty list.
  useAsking(!hotness || Answer.isOld(hotness), loadHotness);
  return <Cards title="hotness" games={hotness?.items ?? []} />;
}

/** The best-rated games, of the category that the user looked at last. */
export function RankingSpace() {
  const { bggRankingGames } = useViewModel(RankingContainerViewModel);
  // The key gives a newly chosen category a fresh Ranking, so that the state of its asking hook is
  // not carried over from the former category.
  return <Ranking key={bggRankingGames} />;
}

/**
 * Reads the category from the view model again, since the key given by RankingSpace is not
 * available as a prop.
 */
function Ranking() {
  const { ranking, bggRankingGames, loadRanking } = useViewModel(RankingContainerViewModel);
  useAsking(!ranking || Answer.isOld(ranking), () => loadRanking(bggRankingGames));
  // Lifts the game's fields up beside its rank, the flat shape that Cards takes: { rank: 3, game:
  // { id: 13 } } becomes { id: 13, rank: 3 }. The rank comes last, so it wins over a field of that
  // name in the game.
  const games = (ranking?.items ?? []).map(({ rank, game }) => ({ ...game, rank }));
  return <Cards title="ranking" games={games} />;
}

/**
 * The fields that both lists can supply; hotness items already have this shape, and ranked games
 * get it in Ranking.
 */
type Card = Readonly<{ id: number; rank: number; name: string; thumbnail: string }>;

/** Without games there is no space: the log does not depend on BGG, and neither does its home page. */
function Cards({ title, games }: { title: TextKey; games: readonly Card[] }) {
  // Both hooks stand before the early return because React needs the same hooks in the same order
  // on each render, and the list can go from empty to filled.
  const texts = useTexts();
  const { opening, open } = useOpenBGGGame();
  if (games.length === 0) return null;
  return (
    <Space title={texts.text(title)}>
      <Strip>
        {games.map(({ id, rank, name, thumbnail }) => (
          <ButtonBase key={id} onClick={() => open(id)} className={css.card}>
            <div className={css.cover}>
              {opening === id ? (
                <Loading />
              ) : (
                <BoardGameThumbImage url={thumbnail} name={name} radius={0} />
              )}
            </div>
            <b>{rank}</b>
            <span className={clsx('normal', 'twoLines', css.name)}>
              {noInfoIfIsEmpty(texts, name)}
            </span>
          </ButtonBase>
        ))}
      </Strip>
    </Space>
  );
}
