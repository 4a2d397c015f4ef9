/*
 * Shows a message with the icon and the look that belong to its severity.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/widgets/elements/controls.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * The keys are also the severities that `Alert` accepts. A new one needs a class of the same name
 * in the style sheet, except `error`, whose look is that of `css.alert` alone.
 */
const icons = {
  error: 'error_outline',
  warning: 'warning_amber',
  success: 'check_circle_outline',
  info: 'info_outlined',
} as const satisfies Record<string, IconName>;

type Props = { severity: keyof typeof icons; children: ReactNode };

/** Something that must not be overlooked. Screen readers say it at once. */
export const Alert = ({ severity, children }: Props) => (
  <div role="alert" className={clsx(css.alert, severity !== 'error' && css[severity])}>
    <Icon name={icons[severity]} size={22} />
    <div>{children}</div>
  </div>
);
