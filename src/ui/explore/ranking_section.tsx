/*
 * Shows the BGG rankings under one tab per category, with a share button for the chosen one. The
 * view model holds the category and its answer; the container passes deferred copies of both to a
 * memoised list, which asks for the ranking when it is missing or old. The share action reads the
 * same model without the delay.
 */
import { memo, useDeferredValue, useMemo } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getKeyLang } from '#/extensions/bgg_ranking_games';
import { toSimpleBoardGame } from '#/extensions/list';
import type { Problem } from '#/lists/ask_bgg';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import type { RankedGame } from '#/models/bgg_board_game/ranked_game';
import { BGGRankingGames } from '#/models/enumerations';
import { Answer } from '#/store/explore';
import { BoardGames } from '#/ui/explore/board_games';
import css from '#/ui/explore/explore.module.css';
import { ShareGames } from '#/ui/explore/share_games';
import { RankingContainerViewModel } from '#/ui/explore/viewmodels/ranking_container_view_model';
import type { Section } from '#/ui/main/sections';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { TabBar } from '#/ui/widgets/frames/tab_bar';

function RankingContainer() {
  const texts = useTexts();
  const model = useViewModel(RankingContainerViewModel);
  // The tabs answer a tap at once, while the list is still being drawn.
  const category = useDeferredValue(model.bggRankingGames);
  // Deferred along with the category, so that a new ranking does not reach the list while it still
  // stands for the former category.
  const ranking = useDeferredValue(model.ranking);
  // The tab bar takes the current category and the list the deferred one. The key mounts a new
  // list for a new category, so loading starts over for it.
  return (
    <div className={css.page}>
      <TabBar
        tabs={BGGRankingGames.map(each => [each, texts.text(getKeyLang(each))])}
        selected={model.bggRankingGames}
        onSelected={model.selectCategory}
      >
        <div className={css.list}>
          <Ranking key={category} of={category} ranking={ranking} load={model.loadRanking} />
        </div>
      </TabBar>
    </div>
  );
}

type RankingProps = {
  of: BGGRankingGames;
  ranking: Answer<RankedGame> | null;
  /**
   * Takes the category as an argument, so the container can pass the model's function as it is. A
   * function made during the container's render would differ each time and defeat the memo below.
   */
  load: (of: BGGRankingGames) => Promise<Problem>;
};

/**
 * The memo is what makes the deferral pay off: in the urgent render after a tap the deferred props
 * are still the old ones, so React can skip this list and update the tabs.
 */
const Ranking = memo(({ of, ranking, load }: RankingProps) => {
  const texts = useTexts();
  // Keeps the same rows until the answer changes. No answer gives an empty list, whose length also
  // decides whether the empty message is handed to Loaded.
  const games = useMemo(() => (ranking?.items ?? []).map(toListed), [ranking]);
  return (
    <Loaded
      isLoaded={ranking !== null}
      isOld={ranking !== null && Answer.isOld(ranking)}
      load={() => load(of)}
      nothing={games.length === 0 && texts.text('empty_message')}
    >
      <BoardGames games={games} count={texts.replaceText('count_games', '0', games.length)} />
    </Loaded>
  );
});

/**
 * Flattens a ranked game into a row, so { rank: 2, game: { id: 40 } } gives a row with id 40 and
 * rank 2. The expansion flag is worked out from the whole game, which is no longer at hand in the
 * row.
 */
const toListed = ({ rank, game }: RankedGame) => ({
  id: game.id,
  rank,
  name: game.name,
  yearPublished: game.yearPublished,
  thumbnail: game.thumbnail,
  isExpansion: BoardGame.isExpansion(game),
});

/**
 * Sharing needs the games without their ranks, so they are unwrapped here. The title uses the same
 * text key as the tab.
 */
function RankingActions() {
  const texts = useTexts();
  const { ranking, bggRankingGames } = useViewModel(RankingContainerViewModel);
  return (
    <ShareGames
      covers={toSimpleBoardGame((ranking?.items ?? []).map(({ game }) => game))}
      title={texts.text(getKeyLang(bggRankingGames))}
    />
  );
}

export const RankingSection: Section = { View: RankingContainer, Actions: RankingActions };
