import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useTheme } from '#/app/theme';
import type { PlayState } from '#/models/play_state';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { LongList } from '#/ui/widgets/lists/long_list';
import { PlayDialogItem } from '#/ui/widgets/plays/play_dialog_item';
import css from '#/ui/widgets/plays/plays_dialog.module.css';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  /** null while they are being read. */
  plays: readonly PlayState[] | null;
  /** Says what they are for. */
  caption: string;
  onSelected: (play: PlayState) => void;
};

/** Shows some plays in the given order. */
export function PlaysSheet({ plays, caption, onSelected }: Props) {
  const texts = useTexts();
  const { accent } = useTheme();
  return (
    <SideSheet title={texts.text('plays')}>
      <div className={css.caption}>
        <Label color={accent} padding={6}>
          {caption}
        </Label>
      </div>
      <ScrollBox loaded={plays !== null}>
        {!plays?.length ? (
          <Message message={texts.text('empty_message')} />
        ) : (
          <LongList items={plays} rowHeight={64} rowKey={({ id }) => id}>
            {play => <PlayDialogItem play={play} onTap={() => onSelected(play)} />}
          </LongList>
        )}
      </ScrollBox>
    </SideSheet>
  );
}

/** Chooses one of the given plays. Its result is null when the user goes back. */
export const PlaysDialog = ({
  close,
  ...list
}: Omit<Props, 'onSelected'> & { close: Close<PlayState> }) => (
  <PlaysSheet {...list} onSelected={close} />
);
