/*
 * Lays out the page of a league from the league itself and the state and operations of its view
 * model. The header shows the progress, the tabs show standings and games, and the menu comes
 * ready-made from the caller. Nothing is loaded or saved here: changes leave through the
 * callbacks, and sharing opens a dialog with data that is already at hand.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { groundOfText, manipulateColor } from '#/extensions/color';
import { getQuantityPlays } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { LeagueState } from '#/models/league_state';
import { areRanked } from '#/statistics/player_metting';
import { openGame } from '#/ui/game_show/open_game';
import { GameProgress } from '#/ui/leagues/game_progress';
import css from '#/ui/leagues/league_show_container.module.css';
import type { LeagueShowModel } from '#/ui/leagues/viewmodels/league_show_container_view_model';
import { CompetitionPage, ShareButton } from '#/ui/widgets/competition/competition_page';
import { GamesTab } from '#/ui/widgets/competition/games_tab';
import { ShareStandingsDialog } from '#/ui/widgets/competition/share_standings_dialog';
import { StandingsTab } from '#/ui/widgets/competition/standings_tab';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { GroupGames } from '#/ui/widgets/players/grouped_avatars';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  league: LeagueState;
  model: LeagueShowModel;
  onAddGames: () => void;
  onAddPlayers: () => void;
  menu: readonly AnimatedButtonContent[];
};

/** A league: who leads, and what is still to be played. */
export function LeagueShowContainer({ league, model, onAddGames, onAddPlayers, menu }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const color = useTheme().primary;
  const { games, name } = league;
  // The players of the model are the standings that were added up from the plays, not the plain
  // member list in league.players.
  const { players: standings, me } = model;
  // Null plays become an empty list for counting and for the standings tab. CompetitionPage still
  // gets model.plays itself, so it can tell plays that have not been read from a league without
  // plays.
  const plays = model.plays ?? [];
  // The header offers this only when there is at least one play. The podium counts as undecided
  // when areRanked denies a ranking for the standings, so the dialog gets the negated answer.
  const share = () =>
    navigator.push(ShareStandingsDialog, {
      text: LeagueState.getShareText(texts, league, standings, me),
      podium: {
        games,
        title: noInfoIfIsEmpty(texts, name),
        subtitle: texts.replaceText('count_plays', '0', getQuantityPlays(plays)),
        standings,
        isUndecided: !areRanked(standings),
      },
    });
  // In StandingsTab and GamesTab the spread of the model comes first, so that the props after it
  // win, such as plays without null. The subtitle drops empty parts before joining, so no
  // separator is left hanging when getSubtitle has nothing to say. The games tab calls its child
  // function for each game it draws, which puts that game's own progress beside it.
  return (
    <CompetitionPage
      color={color}
      header={
        <PageHeader
          color={color}
          title={noInfoIfIsEmpty(texts, name)}
          actions={plays.length > 0 && <ShareButton onPressed={share} />}
        >
          <div className={css.progress}>
            <CircleProgressBackground percentage={league.percentage} size={48} color="inherit" />
            {games.length > 0 && (
              <GroupGames
                games={games}
                size={40}
                style="LINE"
                borderColor={groundOfText(color).backgroundColor}
              />
            )}
          </div>
          {league.completed && (
            <Label color={manipulateColor(color, 0.6)} padding={6}>
              {texts.text('league_completed')}
            </Label>
          )}
        </PageHeader>
      }
      menu={menu}
      name={name}
      subtitle={[
        texts.replaceText('count_plays_by_game', '0', league.numberOfPlaysByGame),
        LeagueState.getSubtitle(texts, league),
      ]
        .filter(Boolean)
        .join(' | ')}
      plays={model.plays}
      images={model.images}
      standings={<StandingsTab {...model} plays={plays} onAddPlayers={onAddPlayers} />}
      games={{
        count: games.length,
        content: (
          <GamesTab
            {...model}
            games={games}
            title={texts.text('leagues')}
            subtitle={name}
            onAddGames={onAddGames}
            onOpenGame={game => openGame(app, game)}
          >
            {game => <GameProgress league={league} game={game} />}
          </GamesTab>
        ),
      }}
    />
  );
}
