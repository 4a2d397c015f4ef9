import { Link } from '@mui/material';
import { type ReactNode, useState } from 'react';
import Markdown, { type Components } from 'react-markdown';
import remarkGfm from 'remark-gfm';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';

/**
 * Notes also come from BGG, from backups and from other phones: HTML in them shows as text, and a
 * link opens only through the application's own opener.
 */
export const MarkdownText = ({ text }: { text: string }) => (
  <Box
    sx={{
      typography: 'normal',
      overflowWrap: 'anywhere',
      '& > :first-of-type': { mt: 0 },
      // Whoever begins a new line wants to see one. A marked break ends its line in the text as well.
      '& p': { whiteSpace: 'pre-line' },
      '& p br': { display: 'none' },
      '& h1, & h2': { typography: 'big', mb: 1 },
      '& h3, & h4, & h5, & h6': { typography: 'headline5', mb: 1 },
      '& ul, & ol': { pl: 3 },
      '& img': { maxWidth: '100%' },
      '& pre, & table': { overflow: 'auto', display: 'block' },
      '& td, & th': { border: 1, borderColor: 'divider', px: 1, textAlign: 'left' },
      '& blockquote': { m: 0, pl: 1.5, borderLeft: 3, borderColor: 'divider' },
    }}
  >
    <Markdown remarkPlugins={[remarkGfm]} components={components}>
      {text}
    </Markdown>
  </Box>
);

function NoteLink({ href = '', children }: { href?: string | undefined; children?: ReactNode }) {
  const app = useApp();
  return (
    <Link
      component="button"
      type="button"
      role="link"
      onClick={() => launchUrlOrShowSnackbar(app, href)}
      sx={{
        color: theme => readable(theme, theme.palette.primary.main),
        font: 'inherit',
        verticalAlign: 'baseline',
        textAlign: 'left',
      }}
    >
      {children}
    </Link>
  );
}

function NoteImage({ src, alt }: { src?: unknown; alt?: string | undefined }) {
  const texts = useTexts();
  const [failed, setFailed] = useState(false);
  if (failed || !src) return alt || texts.text('error_message');
  return (
    <img
      src={String(src)}
      alt={alt ?? ''}
      // Its site need not know where it is shown.
      referrerPolicy="no-referrer"
      onError={() => setFailed(true)}
    />
  );
}

const components: Components = {
  a: ({ href, children }) => <NoteLink href={href}>{children}</NoteLink>,
  img: ({ src, alt }) => <NoteImage key={String(src)} src={src} alt={alt} />,
};
