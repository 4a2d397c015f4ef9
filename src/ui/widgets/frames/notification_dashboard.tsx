import { useTheme } from '@mui/material';
import type { SvgPicture } from '#/res/res_svg';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

type Props = {
  message: string;
  buttonText: string;
  onPressed: () => void;
  picture?: SvgPicture;
};

/** A card on the home screen that offers something for a while. */
export function NotificationDashboard({ message, buttonText, onPressed, picture }: Props) {
  const theme = useTheme();
  const color = readable(theme, theme.palette.primary.main);
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        gap: 1,
        mx: 2,
        my: 1,
        p: 1,
        border: 1,
        borderColor: 'primary.main',
        borderRadius: 1.5,
      }}
    >
      {picture && <SvgPictureView picture={picture} size={64} color={color} />}
      <Box sx={{ display: 'grid', flex: 1, gap: 0.5 }}>
        <Typography variant="small">{message}</Typography>
        <Button onClick={onPressed} sx={{ mb: -1, justifySelf: 'end', color }}>
          {buttonText}
        </Button>
      </Box>
    </Box>
  );
}
