/*
 * Lists the standings in the order given and draws their history below once there are plays. A tap
 * on a row opens a dialog with that player and the same plays. Without players, a prompt to choose
 * some takes the place of both.
 */
import { useCallback } from 'react';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { areRanked } from '#/statistics/player_metting';
import { PlaysCommons } from '#/statistics/plays_commons';
import type { CompetitionPlays } from '#/store/competition';
import { MettingPlayerDialog } from '#/ui/widgets/competition/metting_player_dialog';
import { StandingItem } from '#/ui/widgets/competition/standing_item';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Message } from '#/ui/widgets/frames/message';
import { PlayerScoreLineChart } from '#/ui/widgets/plays/players_score_line_chart';

type Props = Pick<CompetitionPlays, 'players' | 'complexGames'> & {
  /** Newest first. */
  plays: readonly PlayState[];
  onAddPlayers: () => void;
};

/** The standings of a league or game night, and a chart of their history. */
export function StandingsTab({ players: standings, plays, complexGames, onAddPlayers }: Props) {
  const { navigator } = useApp();
  // Runs only when the chart calls it, and stays the same function until one of its three inputs
  // changes.
  const getLines = useCallback(() => {
    // A reversed copy: plays [c, b, a] become [a, b, c] here, while the dialog still gets the prop
    // newest first.
    const oldestFirst = plays.toReversed();
    return standings.map(({ player }) => ({
      player,
      scores: PlaysCommons.getScoreHistory(player, oldestFirst, complexGames),
    }));
  }, [standings, plays, complexGames]);
  // Has to come after the hooks above, since React needs them in the same order on every render.
  if (standings.length === 0) return <NoPlayers onAddPlayers={onAddPlayers} />;
  // One answer for the whole list: either the rows show their places, or all get null and lose
  // both place and trophy.
  const hasPlaces = areRanked(standings);
  return (
    <>
      <List component="ol">
        {standings.map(({ player, position, score }) => (
          <StandingItem
            key={player.id}
            player={player}
            position={hasPlaces ? position : null}
            score={score}
            onTap={() => navigator.push(MettingPlayerDialog, { player, plays, complexGames })}
          />
        ))}
      </List>
      {plays.length > 0 && <PlayerScoreLineChart getLines={getLines} />}
    </>
  );
}

export function NoPlayers({ onAddPlayers }: { onAddPlayers: () => void }) {
  const { texts } = useApp();
  return (
    <Message message={texts.text('who_takes_part')} picture="groups">
      <Button variant="contained" onClick={onAddPlayers}>
        {texts.text('select_players')}
      </Button>
    </Message>
  );
}
