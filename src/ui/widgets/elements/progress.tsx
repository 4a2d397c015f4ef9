import { clsx } from 'clsx';
import css from '#/ui/widgets/elements/controls.module.css';

/** Something is on its way, nobody knows for how long. */
export const Progress = ({ label, thick = false }: { label: string; thick?: boolean }) => (
  <progress aria-label={label} className={clsx(css.progress, thick && css.thick)} />
);
