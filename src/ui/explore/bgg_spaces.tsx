import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { Answer } from '#/store/explore';
import css from '#/ui/explore/bgg_spaces.module.css';
import { HotnessContainerViewModel } from '#/ui/explore/viewmodels/hotness_container_view_model';
import { RankingContainerViewModel } from '#/ui/explore/viewmodels/ranking_container_view_model';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Loading } from '#/ui/widgets/frames/loading';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** The games that everybody on BGG looks at. */
export function HotnessSpace() {
  const texts = useTexts();
  const { hotness, loadHotness } = useViewModel(HotnessContainerViewModel);
  return (
    <Space title={texts.text('hotness')}>
      <div className={css.room}>
        <Loaded
          small
          isLoaded={hotness !== null}
          isOld={hotness !== null && Answer.isOld(hotness)}
          load={loadHotness}
        >
          <Cards games={hotness?.items ?? []} />
        </Loaded>
      </div>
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
      <div className={css.room}>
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
      </div>
    </Space>
  );
}

type Card = Readonly<{ id: number; rank: number; name: string; thumbnail: string }>;

function Cards({ games }: { games: readonly Card[] }) {
  const texts = useTexts();
  const { opening, open } = useOpenBGGGame();
  return (
    <div className={css.cards}>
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
    </div>
  );
}
