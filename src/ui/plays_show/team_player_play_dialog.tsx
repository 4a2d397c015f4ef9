import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { TeamState } from '#/models/team_state';
import { ResultFields, readNumber, toForm } from '#/ui/plays_show/result_fields';
import css from '#/ui/plays_show/team_player_play_dialog.module.css';
import { Divider } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import type { ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';

type Props = {
  close: Close<ResultChanges>;
  team: TeamState;
  result: PlayersPlaysState;
};

/** How a team did. Its result is what is to be changed, or null when the user cancels. */
export function TeamPlayerPlayDialog({ close, team, result }: Props) {
  const texts = useTexts();
  const [form, setForm] = useState(() => toForm(result));
  const save = () => close({ ...form, score: readNumber(form.score, result.score) });
  return (
    <EditDialog
      badge={<TextAvatar text={String(team.team)} size={104} />}
      title={texts.replaceText('team_number', '%%NUMBER%%', team.team)}
      edited={form}
      save={save}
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
