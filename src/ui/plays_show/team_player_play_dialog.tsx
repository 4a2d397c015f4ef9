/*
 * Edits the result of a whole team in a form and lists its players below for orientation. The
 * result is turned into a form once, the fields replace that form as the user types, and saving
 * hands over the difference between the two. Nothing is stored here: whoever opened the dialog has
 * to apply the changes it is closed with.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { TeamState } from '#/models/team_state';
import { changesOf, ResultFields, toForm } from '#/ui/plays_show/result_fields';
import css from '#/ui/plays_show/team_player_play_dialog.module.css';
import { Divider } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import { isWhole } from '#/ui/widgets/plays/result_controls';
import type { ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';

type Props = {
  close: Close<ResultChanges>;
  team: TeamState;
  result: PlayersPlaysState;
};

/** The score and victory of a team. The dialog gives the changes, or null when the user cancels. */
export function TeamPlayerPlayDialog({ close, team, result }: Props) {
  const texts = useTexts();
  // Kept from the first render, without a setter, so the changes are measured against what the
  // user saw on opening, even if `result` is replaced meanwhile.
  const [before] = useState(() => toForm(result));
  const [form, setForm] = useState(before);
  // A score that `isWhole` refuses blocks saving, so such a score does not reach `changesOf`.
  return (
    <EditDialog
      badge={<TextAvatar text={String(team.team)} size={104} />}
      title={texts.replaceText('team_number', '%%NUMBER%%', team.team)}
      edited={form}
      canSave={isWhole(form.score)}
      save={() => close(changesOf(before, form))}
    >
      <ResultFields form={form} onChanged={setForm} />
      <Typography variant="dashboardTitle" component="h3" className={css.title}>
        {texts.text('players')}
      </Typography>
      <Divider />
      {team.players.map((player, index) => (
        <div key={index} className={css.player}>
          <PlayerAvatar player={player} size={32} />
          <Typography variant="normal">{PlayerState.getName(texts, player)}</Typography>
        </div>
      ))}
    </EditDialog>
  );
}
