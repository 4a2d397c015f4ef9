/*
 * Turns what the user enters about a play into edits that go through the editor's queue. Where an
 * edit has a `show`, the page gets the new value at once, while `store` writes it to the log when
 * its turn comes. Expansions and the user's own fields have no `show`: expansions are put on the
 * page by a dispatch after the edit. Photos bypass the queue.
 */
import type { App } from '#/app/app';
import { addTags } from '#/lists/tags';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { addPhotos } from '#/modules/play_photos';
import { storageError } from '#/services/storage_error';
import {
  AddExpansionCurrentPlayAction,
  RemoveExpansionCurrentPlayAction,
} from '#/store/current_play';
import type { PlayEditor } from '#/ui/widgets/plays/viewmodels/play_editor';

/** Location, time and other facts of the play. */
export function playData(app: App, editor: PlayEditor) {
  const { store, navigator } = app;

  const saveValue = async (
    { fieldId }: CustomExtraDataState,
    value: string,
    result: PlayersPlaysState | null,
  ) => {
    // The id of the result, not of the person: the same player has a different one in another
    // play. Null marks a value that belongs to the play itself.
    const playerId = result?.id ?? null;
    await editor.edit({
      async store({ customFieldsService }, play) {
        const gameId = play.game.id;
        const values = await (result
          ? customFieldsService.getCustomExtraDataByPlayers(gameId, play.id)
          : customFieldsService.getCustomExtraDataByPlays(gameId, play));
        // The search happens inside the edit, so that a second quick entry finds the row of the
        // first and replaces its value. Before the first entry this is undefined.
        const stored = values.find(each => each.fieldId === fieldId && each.playerId === playerId);
        await customFieldsService.saveCustomData(stored, {
          fieldId,
          value,
          entityId: play.id,
          playerId,
        });
      },
    });
  };

  // `change` gets the ids that the log has when its turn comes, not those on the page, so quick
  // additions do not overwrite each other. The ids are stored as one text: 10 and 20 become
  // '10,20'.
  const changeExpansions = (change: (bggIds: readonly number[]) => readonly number[]) =>
    editor.edit({
      store: ({ playsService }, { id, expansionBggIds }) =>
        playsService.updatePlayExpansionBggIds(id, change(expansionBggIds).join(',')),
    });

  return {
    onChangeLocation: (location: LocationState | null) =>
      editor.edit({
        show: () => ({ location }),
        store: ({ playsService }, { id }) =>
          playsService.updatePlayLocation(id, location?.id ?? null),
      }),

    onChangeDateTime: (playDate: string) =>
      editor.edit({
        show: () => ({ playDate }),
        store: ({ playsService }, { id }) => playsService.updatePlayDateTime(id, playDate),
      }),

    onChangeLength: (length: number) =>
      editor.edit({
        show: () => ({ length }),
        store: ({ playsService }, { id }) => playsService.updatePlayLength(id, length),
      }),

    onChangeNotes: (notes: string) =>
      editor.edit({
        show: () => ({ notes }),
        store: ({ playsService }, { id }) => playsService.updatePlayNotes(id, notes),
      }),

    // With 0 or -2 entered, both the page and the log get 1; 3 stays 3.
    onChangeQuantity(entered: number): Promise<void> {
      // An entry that stood for no play would be counted nowhere.
      const quantity = Math.max(1, entered);
      return editor.edit({
        show: () => ({ quantity }),
        store: ({ playsService }, { id }) => playsService.updatePlayQuantity(id, quantity),
      });
    },

    onToggleNoInStats: () =>
      editor.edit({
        show: ({ noInStats }) => ({ noInStats: !noInStats }),
        // The old value comes from the log, because the page runs ahead while edits wait. After
        // two quick taps on false the page is back at false, and two stores that negated that
        // would both write true.
        store: ({ playsService }, { id, noInStats }) =>
          playsService.updatePlayNoInStats(id, !noInStats),
      }),

    onToggleOnline: () =>
      editor.edit({
        show: ({ online }) => ({ online: !online }),
        store: ({ playsService }, { id, online }) => playsService.updatePlayOnline(id, !online),
      }),

    async onChangeTags(tags: readonly string[]): Promise<void> {
      await editor.edit({
        show: () => ({ tags }),
        store: ({ playsService }, { id }) => playsService.updatePlayTags(id, tags),
      });
      // Comes after the edit, so that tags whose edit failed do not get into the list.
      addTags(app, tags);
    },

    async onAddExpansion(expansion: GameState): Promise<void> {
      // The play refers to expansions by their BGG id, so one without it cannot be added.
      if (!GameState.hasBggId(expansion)) return;
      // The set keeps an expansion that is added twice from being stored twice.
      await changeExpansions(ids => [...new Set([...ids, expansion.bggId])]);
      store.dispatch(AddExpansionCurrentPlayAction(expansion));
    },

    async onRemoveExpansion(expansion: GameState): Promise<void> {
      await changeExpansions(ids => ids.filter(id => id !== expansion.bggId));
      store.dispatch(RemoveExpansionCurrentPlayAction(expansion));
    },

    async onAddImage(photo: File): Promise<void> {
      const { play } = editor;
      if (!play) return;
      // Photos that can be read are not held up by the check below: it only looks at what
      // `addPhotos` gives back as unreadable.
      const unreadable = await addPhotos(app, play.id, [photo]);
      if (unreadable.length > 0) throw storageError('UnreadablePictureError', 'This is no photo');
    },

    /** Shows the photos, from this one on. */
    onOpenImage(initialIndex: number): void {
      // `initialIndex` counts in this same list, so the order of the images must stay as it is in
      // the store.
      const galleryItems = store.getState().currentPlay.images.map((imageState, index) => ({
        tag: String(index),
        image: imageState.image,
        imageState,
        content: null,
      }));
      void navigator.push('/gallery', { initialIndex, galleryItems });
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
