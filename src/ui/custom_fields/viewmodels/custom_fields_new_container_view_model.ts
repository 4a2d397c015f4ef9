/*
 * Turns the newCustomField part of the store into the form and its operations. Most operations
 * dispatch a single action, while those for list values also keep a map from stored to present
 * names. Saving hands that map on together with the field, so that entries already made can follow
 * a renamed choice. The map is filled when the operations are created, so the form has to be in
 * the store by then.
 */
import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { joinChoices, readChoices } from '#/models/custom_field_state';
import type { CustomFieldTypes } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import { saveCustomField } from '#/modules/custom_fields';
import type { AppState } from '#/store/app_state';
import {
  CustomFieldsNewState,
  LoadAddingCustomFieldNewAction,
  LoadDefaultDataCustomFieldNewAction,
  LoadFormatCustomFieldNewAction,
  LoadIconCustomFieldNewAction,
  LoadInfoInListForPlayersCustomFieldNewAction,
  LoadNameCustomFieldNewAction,
  LoadNumberOfPlayersCustomFieldNewAction,
  LoadSelectedGamesCustomFieldNewAction,
  LoadTypeCustomFieldNewAction,
} from '#/store/new_custom_field';

/** The form of a field of the user's own. */
export const CustomFieldsNewContainerViewModel = {
  select: ({ newCustomField }: AppState) => ({
    form: newCustomField,
    listValues: readChoices(newCustomField.defaultData),
    canSave: newCustomField.name.trim() !== '',
  }),

  operations(app: App) {
    const { store } = app;
    // Read from the store at each call, since a dispatch changes the choices and a kept copy would
    // be out of date.
    const choices = () => readChoices(store.getState().newCustomField.defaultData);
    /** The present name of each value, by its stored name. */
    const names = new Map(choices().map(value => [value, value]));
    const onListValues = (values: readonly string[]) => {
      // Dispatched before the loop, which compares the tracked names with the choices as they are
      // stored after joining.
      store.dispatch(LoadDefaultDataCustomFieldNewAction(joinChoices(values)));
      // Entries keep the value when it is removed from the list.
      for (const [old, name] of names) if (!choices().includes(name)) names.delete(old);
    };
    return {
      onName: (name: string) => void store.dispatch(LoadNameCustomFieldNewAction(name)),
      onIcon: (icon: string) => void store.dispatch(LoadIconCustomFieldNewAction(icon)),
      onFieldType: (type: CustomFieldTypes) =>
        void store.dispatch(LoadTypeCustomFieldNewAction(type)),
      onDefaultData: (data: string) =>
        void store.dispatch(LoadDefaultDataCustomFieldNewAction(data)),
      onListValues,
      /** "North, South" are two values, but "2,5 mm" is one. */
      onAddValues: (entered: string) =>
        onListValues([...choices(), ...entered.split(/(?<!\d),|,(?!\d)/)]),
      onRenameValue(before: string, entered: string): void {
        // Brings the name into its stored form, so "blue, light" becomes "blue; light" and matches
        // what choices() returns later.
        const name = joinChoices([entered]);
        // Has to come before onListValues, which forgets a stored name whose present name is not
        // in the list. After red to violet and violet to pink, the map holds red to pink.
        for (const [old, now] of names) if (now === before) names.set(old, name);
        // The value keeps its place in the list. A rename to a name that is already there merges
        // the two through the Set, and both stored names then lead to it.
        onListValues([...new Set(choices().map(value => (value === before ? name : value)))]);
      },
      onFormat: (format: string) => void store.dispatch(LoadFormatCustomFieldNewAction(format)),
      onSelectedGames: (games: readonly StoredGame[]) =>
        void store.dispatch(LoadSelectedGamesCustomFieldNewAction(games)),
      onNumberOfPlayers: (number: number | null) =>
        void store.dispatch(LoadNumberOfPlayersCustomFieldNewAction(number)),
      onInfoInListForPlayers: (value: boolean) =>
        void store.dispatch(LoadInfoInListForPlayersCustomFieldNewAction(value)),

      /** null when the field is gone. */
      onSave: oneAtATime(
        async (): Promise<true | null> => {
          const row = CustomFieldsNewState.toRepository(store.getState().newCustomField);
          // Names that ended where they began are left out, so red to violet and back to red
          // changes no entries.
          const renamed = new Map([...names].filter(([old, name]) => old !== name));
          // The row gets the trimmed name, matching canSave, and any falsy answer becomes null.
          return (await saveCustomField(app, { ...row, name: row.name.trim() }, renamed)) || null;
        },
        isSaving => store.dispatch(LoadAddingCustomFieldNewAction(isSaving)),
      ),
    };
  },
};

export type CustomFieldsNewModel = ReturnType<typeof CustomFieldsNewContainerViewModel.select> &
  ReturnType<typeof CustomFieldsNewContainerViewModel.operations>;
