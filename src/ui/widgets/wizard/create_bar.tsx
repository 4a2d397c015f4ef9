import { Box, Button, CircularProgress, Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import type { MettingState } from '#/models/metting_state';

type Props = {
  enabled: boolean;
  isAdding: boolean;
  /** The game night to which the play will belong. */
  metting: MettingState | null;
  onPressed: () => void;
};

/** Ends the form. It is always within reach of the thumb. */
export function CreateBar({ enabled, isAdding, metting, onPressed }: Props) {
  const texts = useTexts();
  return (
    <Box>
      <Button
        fullWidth
        variant="contained"
        disableElevation
        disabled={!enabled}
        aria-busy={isAdding}
        onClick={onPressed}
        sx={{ minHeight: 60, borderRadius: 0, fontSize: 16, fontWeight: 700 }}
      >
        {isAdding ? (
          <CircularProgress size={28} color="inherit" aria-label={texts.text('create_play')} />
        ) : (
          texts.text('create_play')
        )}
      </Button>
      {metting && (
        <Typography variant="small" component="p" align="center" sx={{ m: 0, px: 2, py: 1 }}>
          {texts.replaceText('adding_play_to_metting_msg', '%%METTING_NAME%%', metting.name)}
        </Typography>
      )}
      <Box sx={{ height: 'env(safe-area-inset-bottom)' }} />
    </Box>
  );
}
