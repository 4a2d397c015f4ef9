import type { App } from '#/app/app';
import { CommonsViewModel } from '#/commons/commons_view_model';
import { now } from '#/extensions/date_time';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import {
  AddExpansionCurrentPlayAction,
  RemoveExpansionCurrentPlayAction,
} from '#/store/current_play';
import type { PlayEditor } from '#/ui/plays_show/viewmodels/play_editor';
import { loadExtraData } from '#/ui/plays_show/viewmodels/play_page_load';

const onlyHere = { isForBgg: false };

/** Where, when and how the play took place. */
export function playData(app: App, editor: PlayEditor) {
  const { store, repository, images, files } = app;

  const saveValue = async (
    { fieldId }: CustomExtraDataState,
    value: string,
    result: PlayersPlaysState | null,
  ) => {
    const playerId = result?.id ?? null;
    await editor.edit(async ({ customFieldsService }, play) => {
      const gameId = play.game.id ?? 0;
      const values = await (result
        ? customFieldsService.getCustomExtraDataByPlayers(gameId, play.id)
        : customFieldsService.getCustomExtraDataByPlays(gameId, play));
      const old = values.find(each => each.fieldId === fieldId && each.playerId === playerId);
      await (old?.dataId
        ? customFieldsService.updateCustomDataValue(old.dataId, value)
        : customFieldsService.addCustomData({
            id: null,
            fieldId,
            value,
            entityId: play.id,
            playerId,
          }));
    }, onlyHere);
    await loadExtraData(app);
  };

  return {
    onChangeLocation: (location: LocationState | null) =>
      editor.edit(({ playsService }, { id }) =>
        playsService.updatePlayLocation(id, location?.id ?? null),
      ),

    onChangeDateTime: (date: string) =>
      editor.edit(({ playsService }, { id }) => playsService.updatePlayDateTime(id, date)),

    /** The length may be offered long before the user agrees to it: `playId` is whose it is. */
    onChangeLength: (minutes: number, playId?: number) =>
      editor.edit(({ playsService }, { id }) => playsService.updatePlayLength(id, minutes), {
        id: playId,
      }),

    onChangeNotes: (notes: string) =>
      editor.edit(({ playsService }, { id }) => playsService.updatePlayNotes(id, notes)),

    /** An entry that stood for no play would be counted nowhere. */
    onChangeQuantity: (quantity: number) =>
      editor.edit(({ playsService }, { id }) =>
        playsService.updatePlayQuantity(id, Math.max(1, quantity)),
      ),

    onToggleNoInStats: () =>
      editor.edit(({ playsService }, { id, noInStats }) =>
        playsService.updatePlayNoInStats(id, !noInStats),
      ),

    onToggleOnline: () =>
      editor.edit(
        ({ playsService }, { id, online }) => playsService.updatePlayOnline(id, !online),
        onlyHere,
      ),

    async onChangeTags(tags: readonly string[]): Promise<void> {
      await editor.edit(
        ({ playsService }, { id }) => playsService.updatePlayTags(id, tags),
        onlyHere,
      );
      CommonsViewModel.addTags(app, tags);
    },

    async onAddExpansion(expansion: GameState): Promise<void> {
      if (!GameState.hasBggId(expansion)) return;
      const { bggId } = expansion;
      await editor.edit(({ playsService }, { id, expansionBggIds }) =>
        playsService.updatePlayExpansionBggIds(
          id,
          [...new Set([...expansionBggIds, bggId])].join(','),
        ),
      );
      store.dispatch(AddExpansionCurrentPlayAction(expansion));
    },

    async onRemoveExpansion(expansion: GameState): Promise<void> {
      await editor.edit(({ playsService }, { id, expansionBggIds }) =>
        playsService.updatePlayExpansionBggIds(
          id,
          expansionBggIds.filter(bggId => bggId !== expansion.bggId).join(','),
        ),
      );
      store.dispatch(RemoveExpansionCurrentPlayAction(expansion));
    },

    async onAddImage(photo: File): Promise<void> {
      const { play } = editor;
      if (!play) return;
      const { qualityImage, resizeImage } = store.getState().preferences;
      const smaller = await images.resizeJpg(photo, qualityImage, resizeImage);
      const { name } = await files.copyToAppDirectory(smaller, `play_${play.id}_${Date.now()}.jpg`);
      await repository.imagesService.addImage({
        id: null,
        objectId: play.id,
        imageType: 'play',
        image: name,
        date: now(),
      });
      await CommonsViewModel.updateImagesOnCurrentPlays(app);
    },

    onSaveExtraDataForPlay: (data: CustomExtraDataState, value: string) =>
      saveValue(data, value, null),
    onSaveExtraDataForPlayer: (
      data: CustomExtraDataState,
      result: PlayersPlaysState,
      value: string,
    ) => saveValue(data, value, result),
  };
}
