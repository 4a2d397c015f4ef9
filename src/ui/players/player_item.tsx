/*
 * Draws one player of the grid as a button, with the avatar, the name and, where it is known, the
 * number of plays.
 */
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { PlayerState } from '#/models/player_state';
import css from '#/ui/players/player_item.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/**
 * PlayersContainer hands this to LongList as the height of a row, so it has to change together
 * with the styles of the item.
 */
export const playerItemHeight = 136;

/** A player in the grid: the face, the name and how much they played. */
export function PlayerItem({ player, onTap }: { player: PlayerState; onTap: () => void }) {
  const texts = useTexts();
  // A count of null leaves the line out, while 0 is still shown as a count.
  const { name, countPlays } = player;
  return (
    <ButtonBase onClick={onTap} className={css.player}>
      <PlayerAvatar player={player} size={72} showMe />
      <Typography variant="headline5" noWrap className={css.name}>
        {noInfoIfIsEmpty(texts, name)}
      </Typography>
      {countPlays !== null && (
        <Typography variant="small" className={css.plays}>
          {texts.replaceText('count_plays', '0', countPlays)}
        </Typography>
      )}
    </ButtonBase>
  );
}
