import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { GameState } from '#/models/game_state';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/games/chosen_game.module.css';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/** The game that a form is about, with a line below its name. */
export const ChosenGame = ({ game, children }: { game: GameState; children: ReactNode }) => (
  <div className={css.game}>
    <BoardGameImage game={game} size={64} />
    <div>
      <Typography variant="big" component="div">
        {noInfoIfIsEmpty(useTexts(), game.name)}
      </Typography>
      <Typography variant="small" component="div">
        {children}
      </Typography>
    </div>
  </div>
);
