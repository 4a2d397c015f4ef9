/*
 * Draws the wizard step in which a game is chosen, and what can be done with it afterwards. The
 * two ways of choosing are left to callbacks of the parent, while adding to the collection and
 * picking expansions open their dialogs from here and hand the result to the model. The step keeps
 * no copy of the game; it is drawn again from its props once the model has changed.
 */
import { useApp, useTexts } from '#/app/app';
import { showGenericErrorSnackbar } from '#/app/feedback';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { EditCollection } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import css from '#/ui/plays_new/game_step.module.css';
import type { PlaysNewModel } from '#/ui/plays_new/viewmodels/plays_new_container_view_model';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Stack } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { ChosenGame } from '#/ui/widgets/games/chosen_game';
import { ExpansionsDialog } from '#/ui/widgets/games/expansions_dialog';
import { NewGameDialog } from '#/ui/widgets/games/new_game_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { StepButton } from '#/ui/widgets/wizard/step_button';

type Props = Pick<
  PlaysNewModel,
  'game' | 'expansions' | 'onAddToCollection' | 'onAddExpansion' | 'onRemoveExpansion'
> & {
  /** Each asks for a game in its way. */
  onChoose: () => void;
  onChooseByLot: () => void;
};

/**
 * The rest in model holds the expansions and their two callbacks, which are passed on whole. A
 * game whose visible is false gets the offer to join the collection. Expansions are offered only
 * for a game with a bggId, because their dialog is opened with it.
 */
export function GameStep({ game, onChoose, onChooseByLot, onAddToCollection, ...model }: Props) {
  const texts = useTexts();
  return (
    <Stack spacing={2}>
      {game && <ChosenGame game={game}>{game.yearPublished || ''}</ChosenGame>}
      {game && !game.visible && <NotInCollection game={game} onAdd={onAddToCollection} />}
      <StepButton filled={!game} text={texts.text('select_game')} onPressed={onChoose} />
      <StepButton text={texts.text('play_random_game')} onPressed={onChooseByLot} />
      {game && GameState.hasBggId(game) && <Expansions bggId={game.bggId} {...model} />}
    </Stack>
  );
}

type NotInCollectionProps = {
  game: GameState;
  /**
   * Resolves to false when the game was not added, which the user is then told in a snackbar.
   */
  onAdd: (collection: EditCollection) => Promise<boolean>;
};

function NotInCollection({ game, onAdd }: NotInCollectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  // While isAdding is true, the text and the button show that the game is being added.
  const [isAdding, add] = useBusy(async (collection: EditCollection) => {
    if (!(await onAdd(collection))) showGenericErrorSnackbar(app);
  });
  const ask = async () => {
    // A dialog that is closed without an answer gives nothing, and then nothing is added.
    const collection = await navigator.push(NewGameDialog, { game });
    if (collection) await add(collection);
  };
  return (
    <div className={css.notInCollection}>
      <Typography variant="small" role="status" className={css.text}>
        {texts.text(isAdding ? 'adding_to_your_collection' : 'game_not_your_collection')}
      </Typography>
      <ActionButtonDialog
        text={texts.text('add_to_my_collection')}
        loading={isAdding}
        onPressed={ask}
      />
    </div>
  );
}

type ExpansionsProps = { bggId: number } & Pick<
  PlaysNewModel,
  'expansions' | 'onAddExpansion' | 'onRemoveExpansion'
>;

function Expansions({ bggId, expansions, onAddExpansion, onRemoveExpansion }: ExpansionsProps) {
  const { navigator, texts } = useApp();
  const add = async () => {
    const chosen = await navigator.push(ExpansionsDialog, { bggId });
    // Without a choice the expansions stay as they are.
    if (chosen) onAddExpansion(chosen);
  };
  // The heading needs at least one expansion, but the button is there without any. The rows are
  // keyed by bggId, so the list must not hold the same expansion twice.
  return (
    <div>
      {expansions.length > 0 && (
        <Typography variant="normal" component="h3" className={css.heading}>
          {texts.withValue('expansions', '')}
        </Typography>
      )}
      {expansions.map(expansion => (
        <div key={expansion.bggId} className={css.expansion}>
          <BoardGameImage game={expansion} size={32} radius={4} />
          <Typography variant="normal" noWrap className={css.text}>
            {noInfoIfIsEmpty(texts, expansion.name)}
          </Typography>
          <IconButton
            color="inherit"
            aria-label={texts.withValue('delete', expansion.name)}
            onClick={() => onRemoveExpansion(expansion)}
          >
            <Icon name="delete" size={20} />
          </IconButton>
        </div>
      ))}
      <StepButton text={texts.text('add_expansions')} onPressed={add} />
    </div>
  );
}
