import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { PlayersCampaignState } from '#/models/campaign_state';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import type { CampaignResult } from '#/ui/campaigns/viewmodels/campaign_show_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { readInteger } from '#/ui/widgets/inputs/number_text';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { isWhole, Mark, ScoreField } from '#/ui/widgets/plays/result_controls';

type Props = { close: Close<Partial<CampaignResult>>; result: PlayersCampaignState };

/** How a player does in a campaign. Its result is what has changed, or null when the user cancels. */
export function PlayerCampaignDialog({ close, result }: Props) {
  const texts = useTexts();
  const [winner, setWinner] = useState(result.winner);
  const [text, setText] = useState(String(result.score ?? ''));
  const score = readInteger(text);
  return (
    <EditDialog
      badge={<PlayerAvatar player={result.player} size={104} />}
      title={noInfoIfIsEmpty(texts, PlayerState.getName(texts, result.player))}
      edited={[winner, text]}
      canSave={isWhole(text)}
      save={() =>
        close({
          ...(winner !== result.winner && { winner }),
          ...(score !== result.score && { score }),
        })
      }
    >
      <Stack spacing={2}>
        <Mark icon={ResIcons.winner} text="is_winner" value={winner} onChanged={setWinner} />
        <ScoreField value={text} onChanged={setText} />
      </Stack>
    </EditDialog>
  );
}
