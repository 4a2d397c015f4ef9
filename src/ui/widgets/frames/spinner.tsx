import { useTexts } from '#/app/app';
import css from '#/ui/widgets/frames/spinner.module.css';

type Props = {
  /** Says to screen readers what is loading. */
  text?: string | undefined;
  size?: number;
  /** The page's own unless given. */
  color?: 'inherit';
};

/** Something is on its way. */
export function Spinner({ text, size = 40, color }: Props) {
  const texts = useTexts();
  return (
    <span
      role="progressbar"
      aria-label={text ?? texts.text('loading')}
      className={css.spinner}
      style={{ fontSize: size, color }}
    />
  );
}
