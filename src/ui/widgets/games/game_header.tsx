import { type Theme, useTheme } from '@mui/material';
import { grey } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { dimmed } from '#/extensions/color';
import { toColor } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { onLowScreens, PageHeader } from '#/ui/widgets/frames/page_header';
import { BoardGameImage, GameCover } from '#/ui/widgets/pictures/pictures';

/** The game's own colour; a bright one would glare in the dark. */
export function getHeaderColor(game: GameState, { palette }: Theme): string {
  const color = toColor(game.dominantColor) ?? grey[500];
  return palette.mode === 'dark' ? dimmed(color, 0.08) : color;
}

type Props = {
  game: GameState;
  /** What the page is about, if that is not the game itself. */
  title?: string;
  /** The buttons at the end of the bar. */
  actions?: ReactNode;
  /** On the game's own page the cover has the whole width, below the buttons. */
  large?: boolean;
  /** What a tap on the cover leads to. */
  onTap?: () => void;
  /**
   * What screen readers call that. Without it they pass over the cover, as the name below leads to
   * the same place.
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
    <Box sx={backdrop}>
      <BoardGameImage game={game} radius={0} />
    </Box>
    <Cover game={game} large={large} onTap={onTap} tapLabel={tapLabel} />
    {children && <Box sx={{ position: 'relative' }}>{children}</Box>}
  </PageHeader>
);

/** The cover again, out of focus. It fades into the colour that goes on behind the page's corners. */
const backdrop = {
  position: 'absolute',
  inset: '-24px -24px 0',
  opacity: 0.3,
  filter: 'blur(12px)',
  maskImage: 'linear-gradient(black 40%, transparent 90%)',
} as const;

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
  const shape = {
    position: 'relative',
    height: large ? 168 : 120,
    [onLowScreens]: { height: large ? 128 : 96 },
    maxWidth: `calc(100% - ${large ? 32 : 208}px)`,
    borderRadius: 2,
    boxShadow: 4,
  };
  const style = { aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1' };
  return onTap ? (
    <ButtonBase
      {...(tapLabel ? { 'aria-label': tapLabel } : { 'aria-hidden': true, tabIndex: -1 })}
      onClick={onTap}
      sx={shape}
      style={style}
    >
      <GameCover game={game} />
    </ButtonBase>
  ) : (
    <Box sx={shape} style={style}>
      <GameCover game={game} />
    </Box>
  );
};
