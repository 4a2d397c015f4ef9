/*
 * Shows the expansions of a play as a list in which each can be removed, with a button to add
 * more. The play holds only BGG ids, while the model supplies the expansions with their names and
 * pictures, so the two can differ in length until `load` has succeeded. `Loaded` receives that
 * function along with flags saying whether there is something to show and whether it is still
 * incomplete. Adding and removing go through the model.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import css from '#/ui/plays_show/expansions_tab.module.css';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { List, ListItem } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { ExpansionsDialog } from '#/ui/widgets/games/expansions_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/** The expansions that were on the table. Only BGG knows which ones a game has. */
export function ExpansionsTab({ play, model }: { play: PlayState; model: PlayShowModel }) {
  const { navigator, texts } = useApp();
  const { game, expansionBggIds: ids } = play;
  const { expansions, loadExpansions, onAddExpansion, onRemoveExpansion } = model;
  /** Whether BGG has named those that the log does not know. */
  const [isWhole, setWhole] = useState(() =>
    ids.every(id => expansions.some(({ bggId }) => bggId === id)),
  );
  // The problem is both remembered and returned: null marks the list as whole, while anything else
  // leaves it marked as old and reaches `Loaded` as the result.
  const load = async () => {
    const problem = await loadExpansions();
    setWhole(problem === null);
    return problem;
  };
  // Closing the dialog without a choice leaves the play as it is.
  const add = async (bggId: number) => {
    const expansion = await navigator.push(ExpansionsDialog, { bggId });
    if (expansion) await onAddExpansion(expansion);
  };
  // Without a BGG id this is false, which React renders as nothing, so neither the empty message
  // nor the list offers to add.
  const addButton = GameState.hasBggId(game) && (
    <Button startIcon={<Icon name="add" />} onClick={() => add(game.bggId)} className={css.add}>
      {texts.text('add_expansions')}
    </Button>
  );
  // Tests the ids and not `expansions`: a play may have ids whose expansions are not loaded yet,
  // and that must lead to loading rather than to the empty message.
  if (ids.length === 0) {
    return <Message message={texts.text('empty_message')}>{addButton}</Message>;
  }
  // With three ids of which two are known, the two are shown at once and flagged as old. With none
  // known, `isLoaded` is false until a load succeeds.
  return (
    <Loaded isLoaded={isWhole || expansions.length > 0} isOld={!isWhole} load={load}>
      <List>
        {expansions.map(expansion => (
          <ListItem key={expansion.bggId} className={css.row}>
            <BoardGameImage game={expansion} size={40} radius={6} />
            <Typography variant="headline5" className={css.name}>
              {noInfoIfIsEmpty(texts, expansion.name)}
            </Typography>
            <IconButton
              aria-label={texts.withValue('delete', expansion.name)}
              onClick={() => onRemoveExpansion(expansion)}
            >
              <Icon name="delete_outlined" size={22} />
            </IconButton>
          </ListItem>
        ))}
      </List>
      {addButton}
    </Loaded>
  );
}
