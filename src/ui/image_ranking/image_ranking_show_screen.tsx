/*
 * Lets the user fill a square grid with games, arrange them by dragging or through a menu, and
 * turn the result into a picture. The screen takes its state and operations from the view model
 * and passes them on to Grid, which draws one Slot for each place. A tap on a slot goes through
 * edit(), which either opens the game picker or offers the actions that suit this place. Places
 * are counted from 0 in the code and from 1 in what the user sees and in the ids for dragging.
 */
import { rectSortingStrategy, useSortable } from '@dnd-kit/sortable';
import { clsx } from 'clsx';
import { useApp, useTexts } from '#/app/app';
import { showErrorSnackbar, showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { type BggGame, GameState } from '#/models/game_state';
import { LogsModule } from '#/platform/logs_module';
import css from '#/ui/image_ranking/image_ranking_show_screen.module.css';
import { ImageRankingShowContainerViewModel } from '#/ui/image_ranking/viewmodels/image_ranking_show_container_view_model';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { GamesDialog } from '#/ui/widgets/games/games_dialog';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { Choice, Choices } from '#/ui/widgets/inputs/choices';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { SortableArea } from '#/ui/widgets/lists/sortable_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { CreateBar } from '#/ui/widgets/wizard/create_bar';

/** Puts the user's best games into a picture. */
export function ImageRankingShowScreen() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(ImageRankingShowContainerViewModel);
  const { slots, gridSize, title, caption, showNumberRanking } = model;
  // Counts places whose game is loaded, not those that merely have an id. With nine ids in a 3 × 3
  // grid and one game still missing, the footer says 8 / 9 and the picture cannot be created yet.
  const filled = slots.filter(({ game }) => game).length;
  // Errors are caught in here, so a failed picture is logged and shown to the user, who stays on
  // the screen with the places unchanged.
  const [isCreating, create] = useBusy(async () => {
    try {
      await model.create();
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showErrorSnackbar(app, error);
    }
  });
  // The grid counts as loaded from the start, because a place can be drawn before its game is
  // known. It is out of date as long as some place shown has an id without a game, which is the
  // case that loadMissingGames() deals with.
  return (
    <Screen
      title={texts.text('create_ranking')}
      footer={
        <CreateBar
          text={`${texts.text('create_image')} (${filled} / ${slots.length})`}
          enabled={filled === slots.length}
          isSaving={isCreating}
          onPressed={create}
        />
      }
    >
      <div className={css.page}>
        <Typography variant="normal" component="p">
          {texts.text('create_image_msg')}
        </Typography>
        <Loaded
          isLoaded
          isOld={slots.some(({ id, game }) => id !== null && !game)}
          load={model.loadMissingGames}
        >
          <Grid model={model} />
        </Loaded>
        <Choices title={texts.text('grid_size')} heading="h2">
          {[3, 4].map(size => (
            <Choice
              key={size}
              text={`${size} × ${size}`}
              selected={size === gridSize}
              onPressed={() => model.setGridSize(size)}
            />
          ))}
        </Choices>
        <CheckboxLabel
          label={texts.text('show_number_ranking')}
          value={showNumberRanking}
          onChanged={model.setShowNumber}
        />
        <LabeledField label={texts.text('title')} value={title} onChanged={model.setTitle} />
        <LabeledField label={texts.text('caption')} value={caption} onChanged={model.setCaption} />
      </div>
    </Screen>
  );
}

/**
 * What useViewModel() gives the screen, spelled out so that Grid can take it as a prop.
 */
type Model = ReturnType<typeof ImageRankingShowContainerViewModel.select> &
  ReturnType<typeof ImageRankingShowContainerViewModel.operations>;

/** A place has no name but its number, which never changes: the games move. */
const idOf = (place: number) => String(place + 1);

function Grid({ model }: { model: Model }) {
  const app = useApp();
  const { navigator, texts } = app;
  const { slots, gridSize, showNumberRanking } = model;

  // Lets the user pick a game and hands it to put() or insert(). The ranking stores nothing but
  // BGG ids, so a game without one is refused with a message.
  const choose = async (place: number, use: (place: number, game: BggGame) => void) => {
    const game = await navigator.push(GamesDialog, {
      showOwnedInSubGames: true,
      topMessageOnSubGames: texts.text('owned_games_only'),
      searchInBGG: true,
    });
    // The user has closed the dialog without a choice, and the place stays as it is.
    if (!game) return;
    if (GameState.hasBggId(game)) use(place, game);
    else showSnackbar(app, texts.text('only_bgg_games_msg'), { error: true });
  };

  const edit = async (place: number) => {
    // An empty place has nothing to move or clear, so the picker opens at once. The test is for
    // the id and not the game: a place whose game is still loading does get the menu.
    if (slots[place]?.id === null) return choose(place, model.put);
    // Pairs of a label and what it does. The moves are left out where they make no sense: up on
    // the first place, down on the last one or before an empty one. Positions in this list
    // therefore vary from place to place.
    const actions = [
      [texts.text('change'), () => choose(place, model.put)],
      [texts.text('insert'), () => choose(place, model.insert)],
      ...(place > 0 ? [[texts.text('move_up'), () => model.move(place, place - 1)] as const] : []),
      ...(slots[place + 1]?.id
        ? [[texts.text('move_down'), () => model.move(place, place + 1)] as const]
        : []),
      [texts.text('clear_place'), () => model.clear(place)],
      [texts.text('remove_and_close_up'), () => model.remove(place)],
    ] as const;
    // The dialog answers with an index into the labels, so labels and actions must come from the
    // same array. On the first place with a game after it, index 2 is "move down"; on the last
    // place it is "move up".
    const chosen = await navigator.push(SelectListDialog, { items: actions.map(([name]) => name) });
    // Compared with null because index 0, "change", is a valid choice.
    if (chosen !== null) await actions[chosen]?.[1]();
  };

  // The sortable ids are the place numbers from 1 on, as strings, so they are turned back here:
  // dragging "3" onto "1" calls move(2, 0). The keys of the slots are the same numbers, so a slot
  // stays mounted and only its game changes.
  return (
    <SortableArea
      ids={slots.map((_, place) => idOf(place))}
      strategy={rectSortingStrategy}
      onMoved={(moved, target) => model.move(Number(moved) - 1, Number(target) - 1)}
    >
      <div
        className={css.slots}
        style={{ gridTemplateColumns: `repeat(${gridSize}, minmax(0, 1fr))` }}
      >
        {slots.map(({ id, game }, place) => (
          <Slot
            key={idOf(place)}
            place={place}
            isEmpty={id === null}
            game={game}
            showsNumber={showNumberRanking}
            onTap={() => edit(place)}
          />
        ))}
      </div>
    </SortableArea>
  );
}

type SlotProps = {
  place: number;
  /**
   * Needed beside game, since a null game has two meanings: the place is free, or its game has not
   * been loaded yet.
   */
  isEmpty: boolean;
  game: GameState | null;
  showsNumber: boolean;
  onTap: () => void;
};

/**
 * One place of the grid, which can be both dragged and tapped. It registers itself with the
 * SortableArea around it under the id that Grid listed for this place.
 */
function Slot({ place, isEmpty, game, showsNumber, onTap }: SlotProps) {
  const texts = useTexts();
  const { attributes, listeners, setNodeRef, transform, transition, isDragging } = useSortable({
    id: idOf(place),
  });
  // Three cases: a free place invites the user to select a game, a loaded one gives its name, and
  // one with only an id says that it is loading. The last shows neither image nor plus sign below.
  const name = isEmpty ? texts.text('select_game') : (game?.name ?? texts.text('loading'));
  return (
    <ButtonBase
      ref={setNodeRef}
      {...attributes}
      {...listeners}
      // It would name the role, in English only.
      aria-roledescription={undefined}
      aria-label={`${idOf(place)}: ${name}`}
      onClick={onTap}
      style={{
        transform: transform ? `translate(${transform.x}px, ${transform.y}px)` : undefined,
        transition,
      }}
      className={clsx(css.slot, isDragging && css.dragging)}
    >
      {game ? <BoardGameImage game={game} radius={4} /> : isEmpty && <Icon name="add" size={32} />}
      {showsNumber && <b>{idOf(place)}</b>}
    </ButtonBase>
  );
}
