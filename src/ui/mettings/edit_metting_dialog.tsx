/*
 * Lets the user change the name, date and place of a game night in a local copy, and closes with
 * that copy on save. Each field replaces the form with a new object through setForm, so the game
 * night that was passed in stays untouched. Storing the result is left to the caller.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { getHumanDateTimeStringLang, time } from '#/extensions/date_time';
import { MettingState } from '#/models/metting_state';
import { ResIcons } from '#/res/res_icons';
import type { MettingForm } from '#/ui/mettings/viewmodels/metting_show_container_view_model';
import { DayDialog } from '#/ui/widgets/calendar/day_dialog';
import { Stack } from '#/ui/widgets/elements/box';
import { ChoiceField } from '#/ui/widgets/inputs/choice_field';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { LocationField } from '#/ui/widgets/locations/location_field';

/** Its result is null when the user cancels. */
export function EditMettingDialog({
  close,
  metting,
}: {
  close: Close<MettingForm>;
  metting: MettingForm;
}) {
  const { navigator, texts } = useApp();
  // Callers may pass a whole MettingState, so the three fields are picked out one by one;
  // otherwise the rest would travel along in the result. The initialiser runs on the first render
  // only, so a fresh prop doesn't overwrite what has been typed.
  const [form, setForm] = useState<MettingForm>(() => {
    const { name, initialDate, location } = metting;
    return { name, initialDate, location };
  });
  const { name, initialDate, location } = form;
  const chooseDay = async () => {
    const day = await navigator.push(DayDialog, {
      title: texts.text('select_initial_date_metting'),
      ...(initialDate && { initialDay: initialDate }),
    });
    if (!day) return;
    // The name follows the date only while it is still the usual name of the old date. If that
    // name is A for 1 March and B for 8 March, a form named A becomes B, but one named "Harbour
    // night" keeps its name. Without an old date there is nothing to compare with, so the name
    // counts as the user's own.
    const isOwnName = !initialDate || name !== MettingState.getUsualName(texts, initialDate);
    setForm({
      ...form,
      name: isOwnName ? name : MettingState.getUsualName(texts, day),
      // The hour stays as it is.
      initialDate: initialDate ? time(day, initialDate) : day,
    });
  };
  return (
    <EditDialog
      icon={ResIcons.metting}
      label={texts.text('edit')}
      edited={form}
      canSave={name.trim() !== ''}
      save={() => close(form)}
    >
      <Stack spacing={2}>
        <LabeledField
          label={texts.text('name_challenge')}
          value={name}
          onChanged={changed => setForm({ ...form, name: changed })}
        />
        <ChoiceField
          label={texts.text('date')}
          value={
            initialDate ? getHumanDateTimeStringLang(texts, initialDate) : texts.text('no_selected')
          }
          onTap={chooseDay}
        />
        <LocationField
          location={location}
          onLocation={chosen => setForm({ ...form, location: chosen })}
        />
      </Stack>
    </EditDialog>
  );
}
