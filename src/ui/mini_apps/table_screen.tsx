import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import css from '#/ui/mini_apps/table_screen.module.css';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { BackButton, TopBar } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  title: string;
  actions?: ReactNode;
  /** Called when the page closes, whichever way. */
  onLeave?: () => void;
  /** Fills the whole screen below the bar, and scrolls by itself where it has to. */
  children: ReactNode;
};

/** The frame of a tool that lies on the table between the players: the phone stays on. */
export function TableScreen({ title, actions, onLeave = () => {}, children }: Props) {
  const { platform } = useApp();
  const close = useClose();
  useEffect(() => platform.wakeLock.keepOn(), [platform]);
  const leave = useEffectEvent(onLeave);
  useEffect(() => () => leave(), []);
  return (
    <div className={css.screen}>
      <TopBar leading={<BackButton onPressed={() => close()} />} title={title} actions={actions} />
      <main className={css.page}>{children}</main>
    </div>
  );
}

/** A sleeve touches the phone sooner or later. */
export const UndoButton = ({ undo }: { undo: (() => void) | null }) => (
  <IconButton
    color="inherit"
    aria-label={useApp().texts.text('undo')}
    disabled={!undo}
    onClick={() => undo?.()}
  >
    <Icon name="undo" />
  </IconButton>
);
