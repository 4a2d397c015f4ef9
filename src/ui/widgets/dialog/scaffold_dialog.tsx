import { type ReactNode, useId } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Modal } from '#/ui/widgets/dialog/modal';
import { Box } from '#/ui/widgets/elements/box';

/** A button below a dialog's content. The dialog closes before `run`, unless `stay` is set. */
export type DialogAction = Readonly<{
  text: TextKey;
  run?: () => void;
  stay?: boolean;
  loading?: boolean;
  enabled?: boolean;
}>;

type Props = {
  /** Of the badge and of the first button; the theme's main colour unless given. */
  color?: string | undefined;
  /** The picture in the round badge on top; without it the card has no badge. */
  badge?: ReactNode;
  title?: string;
  /** What screen readers call a dialog without a title. */
  label?: string;
  actions?: readonly DialogAction[];
  children?: ReactNode;
};

const badgeRadius = 56;

/**
 * The frame of every centred dialog: a card with a badge, a title, the content and up to three
 * buttons. Going back or a tap beside it closes it.
 */
export function ScaffoldDialog({ color, badge, title, label, actions = [], children }: Props) {
  const texts = useTexts();
  const close = useClose();
  const titleId = useId();
  return (
    <Modal place="center" label={label} titleId={title ? titleId : undefined}>
      {badge && <Badge color={color}>{badge}</Badge>}
      <Box
        sx={{
          display: 'flex',
          flexDirection: 'column',
          minHeight: 0,
          width: 'min(450px, 100vw - 32px)',
          mt: badge ? `${badgeRadius}px` : 0,
          pt: badge ? `${badgeRadius + 16}px` : 2,
          px: 2,
          pb: 2,
          bgcolor: 'background.default',
          borderRadius: 4,
          boxShadow: '0 10px 10px rgba(0, 0, 0, 0.26)',
        }}
      >
        {title && (
          <Box
            id={titleId}
            component="h2"
            sx={{ typography: 'big', textAlign: 'center', m: 0, mb: 1.5 }}
          >
            {title}
          </Box>
        )}
        <Box ref={letKeysScroll} sx={{ overflow: 'auto', minHeight: 0 }}>
          {children}
        </Box>
        <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'center', gap: 1, mt: 3 }}>
          {actions.map(({ text, run, stay, loading = false, enabled = true }, index) => (
            <ActionButtonDialog
              key={text}
              text={texts.text(text)}
              // What the dialog is for stands out; there is always another way to cancel.
              selected={index === 0 && text !== 'cancel'}
              loading={loading}
              enabled={enabled}
              {...(color && index === 0 ? { color } : {})}
              onPressed={() => {
                if (!stay) close();
                run?.();
              }}
            />
          ))}
        </Box>
      </Box>
    </Modal>
  );
}

/** A text that is longer than the screen takes the focus itself, as nothing in it does. */
function letKeysScroll(content: HTMLElement | null): void {
  if (!content || content.scrollHeight <= content.clientHeight) return;
  if (!content.querySelector('a, button, input, textarea, [tabindex]')) content.tabIndex = 0;
}

const Badge = ({ color, children }: Pick<Props, 'color' | 'children'>) => (
  <Box
    sx={{
      position: 'absolute',
      top: 0,
      left: '50%',
      translate: '-50%',
      width: badgeRadius * 2,
      height: badgeRadius * 2,
      borderRadius: '50%',
      display: 'grid',
      placeItems: 'center',
      bgcolor: color ?? 'primary.main',
      color: 'white',
    }}
  >
    {children}
  </Box>
);
