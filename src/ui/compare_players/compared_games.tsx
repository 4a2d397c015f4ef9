/*
 * Shows one tappable row for each game that the compared players have played together, with the
 * number of plays and the players who won it most. The caller hands in the finished list, already
 * counted and sorted, and gets the tapped game back through onTap. Nothing is computed or kept
 * here, so a change in counting or order belongs where the list is built.
 */
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import css from '#/ui/compare_players/compared_games.module.css';
import type { ComparedGame } from '#/ui/compare_players/viewmodels/compare_players_container_view_model';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { LongList } from '#/ui/widgets/lists/long_list';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = { games: readonly ComparedGame[]; onTap: (game: GameState) => void };

/** The games that were played together, each with the players who won it most. */
export function ComparedGames({ games, onTap }: Props) {
  const texts = useTexts();
  // The game id can serve as row key because the list holds one entry for each game. A game
  // without a recorded winner leaves out the whole winners block, label included.
  return (
    <LongList items={games} rowHeight={76} rowKey={({ game }) => game.id}>
      {({ game, countPlays, winners }) => (
        <ListItemButton onClick={() => onTap(game)} className={css.game}>
          <BoardGameImage game={game} size={54} />
          <div className="texts">
            <Typography variant="headline5" component="div" noWrap>
              {noInfoIfIsEmpty(texts, game.name)}
            </Typography>
            <Typography variant="small" component="div">
              {texts.replaceText('count_plays', '0', countPlays)}
            </Typography>
          </div>
          {winners.length > 0 && (
            <div className={css.winners}>
              <Typography variant="nano">{texts.text('most_wins')}</Typography>
              <GroupPlayersAvatar players={winners} style="LINE" size={36} maxCount={3} />
            </div>
          )}
        </ListItemButton>
      )}
    </LongList>
  );
}
