import { Box, Button, Typography } from '@mui/material';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { PlaysViewModel } from '#/ui/dashboard/viewmodels/plays_view_model';

/** The dashboard of an empty log: the two ways to fill it. */
export function Welcome() {
  const { navigator, texts } = useApp();
  const { clearNewPlay } = useViewModel(PlaysViewModel);
  const createPlay = () => {
    clearNewPlay();
    navigator.push('/new-play');
  };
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
      <Typography variant="normal" component="p" sx={{ m: 0, mt: 1, maxWidth: 320 }}>
        {texts.text('no_games_msg_1')}
      </Typography>
      <Button variant="outlined" onClick={createPlay} sx={{ minHeight: 48 }}>
        {texts.text('create_play')}
      </Button>
    </Box>
  );
}
