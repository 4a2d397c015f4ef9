/*
 * Shows the statistics of one game in three tabs: victories, plays per period and custom fields.
 * The view model supplies `stats`, which is null until there is something to show, and the way to
 * open a player. Everything below works from that one object and derives its rows while rendering.
 * Which tab and which measure are chosen is local state and isn't stored elsewhere.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getDateStringDB } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRange } from '#/models/enumerations';
import type { GameStats } from '#/models/game_stats';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayerState } from '#/models/player_state';
import { ResData } from '#/res/res_data';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { ChoiceBar } from '#/ui/widgets/inputs/choice_bar';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { BarPlayer, type BarPlayerType } from '#/ui/widgets/players/bar_player';
import { FieldStats } from '#/ui/widgets/statistics/field_stats';
import css from '#/ui/widgets/statistics/stats_screen.module.css';
import type { GameStatsViewModel } from '#/ui/widgets/statistics/viewmodels/game_stats_view_model';

/**
 * The first entry of a pair is the value of the state, the second the key of its text.
 * `StatScreenTab` is derived from this list, so a new tab needs an entry here and a branch in the
 * screen.
 */
const tabs = [
  ['WINS', 'victories'],
  ['PLAYS', 'plays'],
  ['CUSTOM_DATA_STATS', 'custom_fields'],
] as const;
type StatScreenTab = (typeof tabs)[number][0];
/**
 * Although the type is taken from `GameStatsViewModel`, `PlayStatsViewModel` fits as well, since
 * both come from the same factory.
 */
type Props = { viewModel: typeof GameStatsViewModel; color: string };

/** Totals of all plays of a game. */
export function StatsScreen({ viewModel, color }: Props) {
  const texts = useTexts();
  const { stats, openPlayer } = useViewModel(viewModel);
  // Held above the check for `stats`, so the chosen tab survives a moment in which they are null.
  const [tab, setTab] = useState<StatScreenTab>('WINS');
  return (
    <Loaded isLoaded={stats !== null}>
      {stats && (
        <div className={css.page}>
          <ChoiceBar
            label={texts.text('stats')}
            choices={tabs}
            selected={tab}
            onSelected={setTab}
            color={color}
          />
          {tab === 'WINS' && <Victories stats={stats} color={color} onTap={openPlayer} />}
          {tab === 'PLAYS' && <Plays plays={stats.plays} />}
          {tab === 'CUSTOM_DATA_STATS' && (
            <FieldStats stats={stats.customExtraStatsForGame} color={color} />
          )}
        </div>
      )}
    </Loaded>
  );
}

type VictoriesProps = { stats: GameStats; color: string; onTap: (player: PlayerState) => void };

const measures = [
  ['WINNING_PERCENT', 'winning_percent'],
  ['MAX_WIN', 'win_plays'],
] as const satisfies readonly (readonly [BarPlayerType, TextKey])[];

function Victories({ stats, color, onTap }: VictoriesProps) {
  const texts = useTexts();
  // Belongs to this tab, which is unmounted when another is chosen; coming back starts with the
  // percentage again.
  const [measure, setMeasure] = useState<BarPlayerType>('WINNING_PERCENT');
  const { players } = stats;
  // The hooks have to stay above this return, because React needs the same hooks in each render.
  if (players.length === 0) return <Message message={texts.text('no_stats_msg')} />;
  return (
    <>
      <Scores stats={stats} />
      <Heading text="players" />
      <ChoiceBar
        label={texts.text('players')}
        choices={measures}
        selected={measure}
        onSelected={setMeasure}
        color={color}
        small
      />
      <div className={css.players}>
        {players.map(({ player, playsCount, playsWin }) => (
          <ButtonBase key={player.id} onClick={() => onTap(player)}>
            <BarPlayer
              player={player}
              plays={playsCount}
              wins={playsWin}
              maxWins={Math.max(...players.map(({ playsWin }) => playsWin))}
              type={measure}
            />
          </ButtonBase>
        ))}
      </div>
    </>
  );
}

/** The highest and lowest scores, beside the best one of the owner of the device. */
function Scores({ stats }: { stats: GameStats }) {
  const texts = useTexts();
  const { players, bestScorePlayer } = stats;
  // Without a best score the whole section goes, including its heading and the table of the other
  // scores.
  if (!bestScorePlayer) return null;
  // The owner gets a second entry only with a score of their own. The later comparison is by
  // reference: if the best player is the very object found here, they are listed once.
  const me = players.find(({ player, bestScore }) => player.me && bestScore !== null);
  // Only null drops a row further down. A score of 0 is a real result and keeps its row.
  const rows = [
    ['victory_worst_score', stats.victoryWithWorseScore],
    ['defeat_best_score', stats.defeatWithBestScore],
    ['defeat_worst_score', stats.defeatWithWorseScore],
  ] as const;
  return (
    <>
      <Heading text="highest_score" />
      <div className={css.scores}>
        {[bestScorePlayer, ...(me && me !== bestScorePlayer ? [me] : [])].map(
          ({ player, bestScore }) => (
            <div key={player.id} className={css.score}>
              <PlayerAvatar player={player} size={48} />
              <div>
                <Typography variant="small" component="div" noWrap>
                  {PlayerState.getName(texts, player)}
                </Typography>
                <Typography variant="big" component="div" noWrap>
                  {texts.replaceText('count_score', '0', bestScore ?? 0)}
                </Typography>
              </div>
            </div>
          ),
        )}
      </div>
      <Table
        rows={rows.flatMap(([label, score]) =>
          score === null
            ? []
            : [[texts.text(label), texts.replaceText('count_score', '0', score)] as const],
        )}
      />
    </>
  );
}

const ranges: readonly PlayRange[] = ['ALL', 'MONTHS_1', 'MONTHS_3', 'MONTHS_6', 'YEAR_1'];

/** How often the game came to the table, in the periods that players' pages know, too. */
function Plays({ plays }: Pick<GameStats, 'plays'>) {
  const texts = useTexts();
  return (
    <Table
      rows={ranges.map(playRange => {
        // The initial state fills the remaining fields of the range, and only the kind of period
        // is replaced.
        const range = { ...PlayRangeState.init(), playRange };
        // Only the start is used, so plays dated after today count in each row. It is null for a
        // period without a beginning, and then no play is filtered out.
        const [first] = PlayRangeState.getDays(range);
        // Both sides are cut down to the day before they are compared as text. With a start on
        // 2024-02-10, a play at any hour of that day is counted, whatever time of day the start
        // carries.
        const since = plays.filter(
          ({ playDate }) => first === null || getDateStringDB(playDate) >= getDateStringDB(first),
        );
        return [
          ResData.getPlayRangeLabel(texts, range),
          texts.replaceText('count_plays', '0', getQuantityPlays(since)),
        ];
      })}
    />
  );
}

/**
 * The label doubles as the React key, so two rows of one table can't share a label.
 */
const Table = ({ rows }: { rows: readonly (readonly [label: string, value: string])[] }) => (
  <dl className={css.table}>
    {rows.map(([label, value]) => (
      <div key={label}>
        <Typography variant="normal" component="dt">
          {label}
        </Typography>
        <Typography variant="headline5" component="dd" noWrap>
          {value}
        </Typography>
      </div>
    ))}
  </dl>
);

const Heading = ({ text }: { text: TextKey }) => (
  <Typography variant="dashboardTitle" component="h2" align="center" className={css.heading}>
    {useTexts().text(text)}
  </Typography>
);
