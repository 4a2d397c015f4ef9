/*
 * Leads the user to a first challenge in two stages. Without a chosen player the button opens the
 * players dialog; once there is one, the same button starts a new challenge. The icon, the text
 * and the button all depend on me, so they change together.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import type { PlayerState } from '#/models/player_state';
import { ResSvg } from '#/res/res_svg';
import { addChallenge } from '#/ui/challenges/add_challenge';
import css from '#/ui/challenges/challenges_start.module.css';
import { PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  /**
   * Null as long as no player has been chosen as the owner.
   */
  me: PlayerState | null;
  selectMePlayer: (player: PlayerState) => Promise<unknown>;
};

/** Stands in place of the challenges until there are some. They need to know whose plays count. */
export function ChallengesStart({ me, selectMePlayer }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const chooseMe = async () => {
    // Leaving the dialog without a player changes nothing. A chosen one goes to the model, and
    // this view moves on only when it comes back through me.
    const player = await navigator.push(PlayersDialog);
    if (player) await selectMePlayer(player);
  };
  return (
    <Message picture={ResSvg.challenge} message={texts.text('challengue_only_local_msg')}>
      <div className={clsx(css.owner, me ? css.known : css.missing)}>
        <Icon name={me ? 'check_circle' : 'cancel'} />
        <Typography variant="headline5">
          {me
            ? texts.replaceText('challengue_me_player_selected_msg', '%%NAME%%', me.name)
            : texts.text('challengue_me_player_no_selected_msg')}
        </Typography>
      </div>
      <Button variant="contained" onClick={me ? () => addChallenge(app) : chooseMe}>
        {texts.text(me ? 'new_challenge' : 'select_your_player')}
      </Button>
    </Message>
  );
}
