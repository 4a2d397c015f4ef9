/*
 * Shows a game and lets the user choose how it is to be in the collection. The choice lives in
 * this component's state, changes through CollectionChoice and leaves the dialog only when the add
 * action reads it.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { type EditCollection, noStatus } from '#/models/edit_collection';
import type { GameState } from '#/models/game_state';
import { ResIcons } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Typography } from '#/ui/widgets/elements/typography';
import { CollectionChoice } from '#/ui/widgets/games/collection_choice';
import css from '#/ui/widgets/games/new_game_dialog.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/**
 * Asks in which ways a game joins the user's collection. That is its result, or null when the user
 * cancels; storing the game is left to the caller.
 */
export function NewGameDialog({ close, game }: { close: Close<EditCollection>; game: GameState }) {
  const texts = useTexts();
  // Adding without touching the choice gives `noStatus`, not the null of a cancel.
  const [collection, setCollection] = useState(noStatus);
  // Gets the current choice on each render, as leaving would lose it: it is kept nowhere else.
  useAskBeforeLosing(collection);
  // `result` is made anew on each render and so returns the latest choice. A year of 0 becomes an
  // empty text, since React would print the 0.
  return (
    <ScaffoldDialog
      close={close}
      label={texts.text('add_game')}
      badge={<Icon name={ResIcons.games} size={56} />}
      actions={[{ text: 'add_game', result: () => collection }, { text: 'cancel' }]}
    >
      <div className={css.game}>
        <BoardGameImage game={game} size={64} />
        <div className={css.words}>
          <Typography variant="big">{noInfoIfIsEmpty(texts, game.name)}</Typography>
          <Typography variant="small">{game.yearPublished || ''}</Typography>
        </div>
      </div>
      <CollectionChoice collection={collection} onChanged={setCollection} />
    </ScaffoldDialog>
  );
}
