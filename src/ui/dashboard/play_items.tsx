/*
 * Draws the items for a strip of plays: tiles that start something and cards that show a logged
 * play. PlayNewItem, PlayReplayItem and FinishMettingItem each give Tile a text, a picture and a
 * tap, while PlayLastItem builds its card from a cover, a name and small Chips. What a tap does
 * comes from the caller, as nothing here changes a play.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayState } from '#/models/play_state';
import { amber } from '#/res/hues';
import { type IconName, ResIcons } from '#/res/res_icons';
import css from '#/ui/dashboard/play_items.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { getGameColor } from '#/ui/widgets/games/game_color';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/** Two square tiles, one above the other, as high as the cards beside them. */
export const Tiles = ({ children }: { children: ReactNode }) => (
  <div className={css.tiles}>{children}</div>
);

type TileProps = {
  text: string;
  onTap: () => void;
  filled?: boolean;
  busy?: boolean;
  children: ReactNode;
};

/**
 * The visible text is part of the button and so names it for screen readers, which is why there is
 * no separate label.
 */
const Tile = ({ text, onTap, filled = false, busy = false, children }: TileProps) => (
  <ButtonBase busy={busy} onClick={onTap} className={clsx(css.tile, filled && css.filled)}>
    {children}
    <span className={clsx('small', css.action)}>{text}</span>
  </ButtonBase>
);

export const PlayNewItem = ({ isAdding, onTap }: { isAdding: boolean; onTap: () => void }) => (
  <Tile filled busy={isAdding} text={useTexts().text('create_new_play')} onTap={onTap}>
    <Icon name="add" size={32} />
  </Tile>
);

export const PlayReplayItem = ({ play, onTap }: { play: PlayState; onTap: () => void }) => (
  <Tile text={useTexts().text('repeat_play')} onTap={onTap}>
    <BoardGameImage game={play.game} size={36} radius={6} />
  </Tile>
);

export const FinishMettingItem = ({ onTap }: { onTap: () => void }) => (
  <Tile text={useTexts().text('finish')} onTap={onTap}>
    <Icon name="checklist" size={32} />
  </Tile>
);

type PlayLastItemProps = { play: PlayState; meId: number | null; onTap: () => void };

/** A logged play as a card in the colours of its game. */
export function PlayLastItem({ play, meId, onTap }: PlayLastItemProps) {
  const texts = useTexts();
  const { game, players, playDate, quantity } = play;
  const color = getGameColor(game, useTheme());
  // The same number goes into the chip and into its label, so what is seen and what is read out
  // cannot differ.
  const count = PlayState.countPlayers(play);
  // Both conditions have to hold for one and the same player. If player 4 won and player 7 lost,
  // the mark appears for a `meId` of 4 but not for 7.
  const isWon = players.some(({ player, winner }) => winner && player.id === meId);
  // A quantity of 1 gets no chip, one of 3 gets a chip with 3. The row of marks is there even when
  // it is empty.
  return (
    <ButtonBase onClick={onTap} className={css.card} style={groundOfText(color)}>
      <BoardGameImage game={game} radius={0} />
      <span className={clsx('normal', 'twoLines', css.name)}>
        {noInfoIfIsEmpty(texts, game.name)}
      </span>
      <div className={css.marks}>
        {quantity > 1 && <Chip icon="workspaces">{quantity}</Chip>}
        {isWon && <Chip icon={ResIcons.winner} color={amber[500]} label={texts.text('winner')} />}
      </div>
      <div className={css.facts}>
        <Chip>{getHumanMinimalDateStringLang(texts, playDate)}</Chip>
        <Chip icon={ResIcons.players} label={texts.withValue('players', count)}>
          {count}
        </Chip>
      </div>
    </ButtonBase>
  );
}

/**
 * With a `label`, the chip is one image of that name to a screen reader, so a bare 4 is read as a
 * number of players. Without it, no role is set and the children are read as they stand.
 */
type ChipProps = { icon?: IconName; color?: string; label?: string; children?: ReactNode };

/** Dark, so that it can be read on any cover. */
export const Chip = ({ icon, color = '#ffffff', label, children }: ChipProps) => (
  <span className={css.chip} style={{ color }} {...(label && { role: 'img', 'aria-label': label })}>
    {icon && <Icon name={icon} size={14} />}
    {children}
  </span>
);
