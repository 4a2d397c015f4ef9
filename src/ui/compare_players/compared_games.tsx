import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import type { ComparedGame } from '#/ui/compare_players/viewmodels/compare_players_container_view_model';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { LongList } from '#/ui/widgets/lists/long_list';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = { games: readonly ComparedGame[]; onTap: (game: GameState) => void };

/** The games that were played together, each with whoever won it most. */
export function ComparedGames({ games, onTap }: Props) {
  const texts = useTexts();
  return (
    <LongList items={games} rowHeight={76} rowKey={({ game }) => game.id}>
      {({ game, countPlays, winners }) => (
        <ListItemButton onClick={() => onTap(game)} sx={{ gap: 1.5, height: 76, px: 2 }}>
          <BoardGameImage game={game} size={54} />
          <Box sx={{ flex: 1, minWidth: 0 }}>
            <Typography variant="headline5" component="div" noWrap>
              {noInfoIfIsEmpty(texts, game.name)}
            </Typography>
            <Typography variant="small" component="div">
              {texts.replaceText('count_plays', '0', countPlays)}
            </Typography>
          </Box>
          {winners.length > 0 && (
            <Box sx={{ display: 'grid', justifyItems: 'center', flexShrink: 0, mr: 1 }}>
              <Typography variant="nano">{texts.text('most_wins')}</Typography>
              <GroupPlayersAvatar players={winners} style="LINE" size={36} maxCount={3} />
            </Box>
          )}
        </ListItemButton>
      )}
    </LongList>
  );
}
