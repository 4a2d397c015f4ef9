import { useApp } from '#/app/app';
import { openNewPlay } from '#/ui/plays_new/open_new_play';
import { openLoadBGGDialog } from '#/ui/widgets/dialog/late_dialogs';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';

/** The dashboard of an empty log: the two ways to fill it. */
export function Welcome({ isSignedIn }: { isSignedIn: boolean }) {
  const app = useApp();
  const { texts } = app;
  return (
    <Box
      sx={{
        height: '100%',
        overflow: 'auto',
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        justifyContent: 'safe center',
        gap: 2,
        p: 4,
        textAlign: 'center',
      }}
    >
      <img src="/assets/images/icon.svg" alt="" width={96} height={96} />
      <Advice>{texts.text(isSignedIn ? 'no_games_logged_msg' : 'no_games_msg')}</Advice>
      <Button variant="contained" onClick={() => openLoadBGGDialog(app)}>
        {texts.text(isSignedIn ? 'login_user_msg' : 'login_bgg')}
      </Button>
      {!isSignedIn && <Advice>{texts.text('no_games_msg_1')}</Advice>}
      <Button variant="outlined" onClick={() => openNewPlay(app)}>
        {texts.text('create_play')}
      </Button>
    </Box>
  );
}

const Advice = ({ children }: { children: string }) => (
  <Typography variant="normal" component="p" sx={{ m: 0, mt: 1, maxWidth: 320 }}>
    {children}
  </Typography>
);
