import { clsx } from 'clsx';
import { type ReactNode, useState } from 'react';
import Markdown, { type Components } from 'react-markdown';
import remarkGfm from 'remark-gfm';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import css from '#/ui/widgets/texts/markdown_text.module.css';

/**
 * Notes also come from BGG, from backups and from other phones: HTML in them shows as text, and a
 * link opens only through the application's own opener.
 */
export const MarkdownText = ({ text }: { text: string }) => (
  <div className={clsx('normal', css.text)}>
    <Markdown remarkPlugins={[remarkGfm]} components={components}>
      {text}
    </Markdown>
  </div>
);

function NoteLink({ href = '', children }: { href?: string | undefined; children?: ReactNode }) {
  const app = useApp();
  return (
    <button
      type="button"
      role="link"
      onClick={() => launchUrlOrShowSnackbar(app, href)}
      className={css.link}
    >
      {children}
    </button>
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
