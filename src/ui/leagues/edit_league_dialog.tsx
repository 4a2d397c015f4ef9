/*
 * Edits a copy of a league's fields and gives the copy to close() when the user saves. The league
 * itself is not changed here, so cancelling needs no undoing. Whether the league is completed by
 * its plays is worked out again from the form at each render, and this decides between a plain
 * note and a checkbox.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { LeagueState } from '#/models/league_state';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/leagues/edit_league_dialog.module.css';
import { NumberOfPlays } from '#/ui/leagues/number_of_plays';
import type { LeagueForm } from '#/ui/leagues/viewmodels/league_show_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { LocationField } from '#/ui/widgets/locations/location_field';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<LeagueForm>;
  league: LeagueState;
};

/** Its result is null when the user cancels. */
export function EditLeagueDialog({ close, league }: Props) {
  const texts = useTexts();
  // The function runs on the first render only, so later changes of the league do not overwrite
  // what the user has typed. A league that is ended and fully played starts with ended as false;
  // one that the user ended early starts with true.
  const [form, setForm] = useState<LeagueForm>(() => {
    const { name, numberOfPlaysByGame, location } = league;
    // Its plays have completed it, not the user: if it wants more of them, it is open again.
    const ended = league.ended && !LeagueState.isPlayed(league);
    return { name, numberOfPlaysByGame, location, ended };
  });
  // Builds on the form of the current render, so changes that belong together must go into a
  // single call.
  const change = (changes: Partial<LeagueForm>) => setForm({ ...form, ...changes });
  // The form is laid over the league, so the number of plays just entered counts at once. If
  // raising it makes isPlayed() false, the note gives way to the checkbox. A name of nothing but
  // spaces cannot be saved.
  return (
    <EditDialog
      icon={ResIcons.league}
      label={texts.text('edit')}
      edited={form}
      canSave={form.name.trim() !== ''}
      save={() => close(form)}
    >
      <Stack spacing={2}>
        <LabeledField
          label={texts.text('name_challenge')}
          value={form.name}
          onChanged={name => change({ name })}
        />
        <NumberOfPlays
          value={form.numberOfPlaysByGame}
          onChanged={numberOfPlaysByGame => change({ numberOfPlaysByGame })}
        />
        <LocationField location={form.location} onLocation={location => change({ location })} />
        {LeagueState.isPlayed({ ...league, ...form }) ? (
          <Typography variant="normal" component="p" className={css.completed}>
            <Icon name="check" />
            {texts.text('league_completed')}
          </Typography>
        ) : (
          <CheckboxLabel
            label={texts.text('mark_as_completed')}
            value={form.ended}
            onChanged={ended => change({ ended })}
          />
        )}
      </Stack>
    </EditDialog>
  );
}
