import { CircularProgress, type CircularProgressProps } from '@mui/material';
import { useTexts } from '#/app/app';

/** Something is on its way; `text` says what, for those who cannot see it turn. */
export function Spinner({ text, ...looks }: CircularProgressProps & { text?: string }) {
  const texts = useTexts();
  return <CircularProgress {...looks} aria-label={text ?? texts.text('loading')} />;
}
