import { clsx } from 'clsx';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/loading.module.css';
import { Spinner } from '#/ui/widgets/frames/spinner';

/** Fills a place whose content is on its way, and may say what that is. */
export function Loading({ text }: { text?: string }) {
  return (
    <div className={clsx('fillsPage', css.loading)}>
      <Spinner text={text} />
      {text && (
        <Typography variant="normal" align="center">
          {text}
        </Typography>
      )}
    </div>
  );
}
