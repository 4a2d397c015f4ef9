/*
 * Lists plays by the title of their game, each with the weight class, the place and the points of
 * one player. The scores are not stored in the dialog's props: `PlaysCommons.getPlayScore` works
 * them out for each play on every render. Without plays a message stands in place of the rows.
 */
import { useTexts } from '#/app/app';
import { byTitle } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { PlaysCommons } from '#/statistics/plays_commons';
import css from '#/ui/widgets/competition/metting_player_dialog.module.css';
import { Pill, PlacePill } from '#/ui/widgets/competition/pill';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

type Props = {
  player: PlayerState;
  plays: readonly PlayState[];
  complexGames: readonly ComplexGameState[];
};

/** The points that a player got for each play of a league or game night. */
export function MettingPlayerDialog({ player, plays, complexGames }: Props) {
  const texts = useTexts();
  // `toSorted` returns a copy, so the array of the caller keeps its order. Plays that `byTitle`
  // ranks as equal stay in the order in which they came.
  const byGame = plays.toSorted((a, b) => byTitle(a.game, b.game));
  return (
    <ScaffoldDialog
      badge={<PlayerAvatar player={player} size={104} />}
      title={noInfoIfIsEmpty(texts, PlayerState.getName(texts, player))}
      actions={[{ text: 'close' }]}
    >
      {plays.length === 0 && (
        <Typography variant="normal" component="p" align="center">
          {texts.text('plays_empty')}
        </Typography>
      )}
      {byGame.map(play => {
        // The class, the place and the points all depend on the player's id and on the classes
        // passed in. `category` can be missing, and its line then stays empty.
        const { category, place, points } = PlaysCommons.getPlayScore(
          play,
          player.id,
          complexGames,
        );
        // Places 1 to 3 get a `PlacePill` before the points; place 4 or null leaves the points
        // alone. The check for null is needed because JavaScript takes null as 0 in `<=`, which
        // would let it pass as a top place.
        return (
          <div key={play.id} className={css.play}>
            <BoardGameImage game={play.game} size={46} radius={6} />
            <div className={css.game}>
              <Typography variant="headline5" component="div" noWrap>
                {noInfoIfIsEmpty(texts, play.game.name)}
              </Typography>
              <Typography variant="small" component="div">
                {category && texts.translateText(category.name)}
              </Typography>
            </div>
            {place !== null && place <= 3 && <PlacePill place={place} />}
            <Pill place={place}>{texts.replaceText('count_score', '0', points)}</Pill>
          </div>
        );
      })}
    </ScaffoldDialog>
  );
}
