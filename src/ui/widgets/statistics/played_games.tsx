/*
 * Sums up the games of a period in one line and lists them below a choice of sort order. Nothing
 * is sorted here: a choice goes out through `onOrder`, and the parent has to come back with both
 * the new `order` and the games arranged by it. The same `order` decides whether the list gets the
 * h-index.
 */
import { useTexts } from '#/app/app';
import { toTotalTime } from '#/extensions/int';
import { sum } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import { Typography } from '#/ui/widgets/elements/typography';
import { GamesList } from '#/ui/widgets/games/games_list';
import { ChoiceBar } from '#/ui/widgets/inputs/choice_bar';
import css from '#/ui/widgets/statistics/played_games.module.css';

type Props = {
  /** In this order. */
  infoGames: readonly InfoGame[];
  order: PlayerGamesSort;
  hIndex?: number | null;
  color: string;
  onOrder: (order: PlayerGamesSort) => void;
  onTap: (game: GameState) => void;
};

/**
 * Each pair holds the value that goes to `onOrder` and the key of the text that names it.
 */
const orders = [
  ['COUNT_PLAYS', 'plays'],
  ['TIME', 'played_time'],
  ['NAME', 'game_title'],
] as const satisfies readonly (readonly [PlayerGamesSort, TextKey])[];

/** The games of a period, with what their plays add up to. */
export function PlayedGames({ infoGames, order, hIndex = null, color, onOrder, onTap }: Props) {
  const texts = useTexts();
  // The totals run over all games passed in: two games with 3 and 4 plays give 2 games and 7
  // plays.
  const total = [
    texts.replaceText('count_games', '0', infoGames.length),
    texts.replaceText('count_plays', '0', sum(infoGames.map(({ playsCount }) => playsCount))),
    toTotalTime(texts, sum(infoGames.map(({ timePlayed }) => timePlayed))),
  ];
  return (
    <>
      <div className={css.order}>
        <ChoiceBar
          label={texts.text('sort_by')}
          choices={orders}
          selected={order}
          onSelected={onOrder}
          color={color}
        />
      </div>
      <Typography variant="small" component="p" align="center" className={css.total}>
        {total.join(' · ')}
      </Typography>
      <GamesList
        infoGames={infoGames}
        // The line of the h-index makes sense only in a list by number of plays.
        hIndex={order === 'COUNT_PLAYS' ? hIndex : null}
        primaryColor={color}
        onTap={({ game }) => onTap(game)}
      />
    </>
  );
}
