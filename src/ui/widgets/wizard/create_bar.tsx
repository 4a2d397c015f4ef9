import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Spinner } from '#/ui/widgets/frames/spinner';

type Props = {
  text: string;
  enabled: boolean;
  isSaving: boolean;
  hint?: string | undefined;
  onPressed: () => void;
};

/** Ends the form. It is always within reach of the thumb. */
export const CreateBar = ({ text, enabled, isSaving, hint, onPressed }: Props) => (
  <Box component="footer">
    <Button
      fullWidth
      variant="contained"
      disabled={!enabled}
      aria-busy={isSaving}
      onClick={onPressed}
      sx={{ minHeight: 60, borderRadius: 0, fontSize: 16, fontWeight: 700 }}
    >
      {isSaving ? <Spinner size={28} color="inherit" text={text} /> : text}
    </Button>
    {hint && (
      <Typography variant="small" component="p" align="center" sx={{ m: 0, px: 2, py: 1 }}>
        {hint}
      </Typography>
    )}
    <Box sx={{ height: 'env(safe-area-inset-bottom)' }} />
  </Box>
);
