import { green, red } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import type { PlayerState } from '#/models/player_state';
import { ResSvg } from '#/res/res_svg';
import { addChallenge } from '#/ui/challenges/add_challenge';
import { openLoadBGGDialog, PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  me: PlayerState | null;
  bggUsername: string | null;
  selectMePlayer: (player: PlayerState) => Promise<unknown>;
};

/** Stands in place of the challenges until there are some: what they need, and how to get it. */
export function ChallengesStart({ me, bggUsername, selectMePlayer }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const chooseMe = async () => {
    const player = await navigator.push(PlayersDialog);
    if (player) await selectMePlayer(player);
  };
  return (
    <Message picture={ResSvg.challenge} message={texts.text('challengue_only_local_msg')}>
      <Box component="ul" sx={{ m: 0, p: 0, display: 'grid', gap: 1, listStyle: 'none' }}>
        <Need
          text={
            me
              ? texts.replaceText('challengue_me_player_selected_msg', '%%NAME%%', me.name)
              : texts.text('challengue_me_player_no_selected_msg')
          }
          isMet={me !== null}
        >
          <Button variant="contained" onClick={chooseMe}>
            {texts.text('select_your_player')}
          </Button>
        </Need>
        <Need
          text={
            bggUsername === null
              ? texts.text('challenge_no_bgg_user_msg')
              : texts.replaceText('challenge_bgg_user_msg', '%%NAME%%', bggUsername)
          }
          isMet={bggUsername !== null}
        >
          <Button variant="contained" onClick={() => openLoadBGGDialog(app)}>
            {texts.text('login_bgg')}
          </Button>
        </Need>
      </Box>
      {me && bggUsername !== null && (
        <Button variant="contained" onClick={() => addChallenge(app)}>
          {texts.text('new_challenge')}
        </Button>
      )}
    </Message>
  );
}

type NeedProps = {
  text: string;
  isMet: boolean;
  /** How to meet it. */
  children: ReactNode;
};

const Need = ({ text, isMet, children }: NeedProps) => (
  <Box component="li" sx={{ display: 'grid', justifyItems: 'center', gap: 1 }}>
    <Box sx={{ display: 'flex', alignItems: 'center', gap: 1 }}>
      <Icon name={isMet ? 'check_circle' : 'cancel'} color={isMet ? green[500] : red[500]} />
      <Typography variant="headline5" sx={{ overflowWrap: 'anywhere' }}>
        {text}
      </Typography>
    </Box>
    {!isMet && children}
  </Box>
);
