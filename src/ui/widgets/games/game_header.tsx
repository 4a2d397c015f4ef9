import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTheme } from '#/app/theme';
import { dimmed } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { grey } from '#/res/hues';
import type { Theme } from '#/res/res_theme';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import css from '#/ui/widgets/games/game_header.module.css';
import { BoardGameImage, GameCover } from '#/ui/widgets/pictures/pictures';

/** The game's own colour; a bright one would glare in the dark. */
export function getHeaderColor(game: GameState, { dark }: Theme): string {
  const color = toColor(game.dominantColor) ?? grey[500];
  return dark ? dimmed(color, 0.08) : color;
}

type Props = {
  game: GameState;
  /** The title, if the page is not about the game itself. */
  title?: string;
  /** The buttons at the end of the bar. */
  actions?: ReactNode;
  /** On the game's own page the cover has the whole width, below the buttons. */
  large?: boolean;
  /** The action for a tap on the cover. */
  onTap?: () => void;
  /**
   * The name of that action for screen readers. Without it they skip the cover, as the name below does the
   * same.
   */
  tapLabel?: string;
  /** Stands below the cover. */
  children?: ReactNode;
};

/** The cover on the game's own colour. */
export const GameHeader = ({
  game,
  title = game.name,
  actions,
  large = false,
  onTap,
  tapLabel,
  children,
}: Props) => (
  <PageHeader
    color={getHeaderColor(game, useTheme())}
    title={title}
    actions={actions}
    height={large ? 260 : 160}
    top={large ? 48 : 0}
  >
    <div className={css.backdrop}>
      <BoardGameImage game={game} radius={0} />
    </div>
    <Cover game={game} large={large} onTap={onTap} tapLabel={tapLabel} />
    {children && <div className={css.below}>{children}</div>}
  </PageHeader>
);

/** As wide as the picture is at that height, as long as the buttons beside it have room. */
const Cover = ({
  game,
  large,
  onTap,
  tapLabel,
}: {
  game: GameState;
  large: boolean;
  onTap: (() => void) | undefined;
  tapLabel: string | undefined;
}) => {
  const { widthImage, heightImage } = game;
  const look = {
    className: clsx(css.cover, large && css.large),
    style: { aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1' },
  };
  return onTap ? (
    <ButtonBase
      {...(tapLabel ? { 'aria-label': tapLabel } : { 'aria-hidden': true, tabIndex: -1 })}
      onClick={onTap}
      {...look}
    >
      <GameCover game={game} />
    </ButtonBase>
  ) : (
    <div {...look}>
      <GameCover game={game} />
    </div>
  );
};
