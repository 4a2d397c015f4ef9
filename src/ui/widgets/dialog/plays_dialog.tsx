/*
 * Shows a given list of plays in a side sheet, under a caption that tells why they belong
 * together. It loads and changes nothing itself: a tap hands the play to the caller, and the sheet
 * does not close on its own.
 */
import { Box, useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { PlayDialogItem } from '#/ui/widgets/dialog/play_dialog_item';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Label } from '#/ui/widgets/label';
import { LongList } from '#/ui/widgets/long_list';
import { Message } from '#/ui/widgets/message';
import { ScrollBox } from '#/ui/widgets/scroll_box';

type Props = {
  /**
   * Shown in the given order; an empty list gives a message instead.
   */
  plays: readonly PlayState[];
  /** Says what these plays have in common. */
  caption: string;
  onSelected: (play: PlayState) => void;
};

/** Lists plays to look into one after the other: it stays open below the page of a play. */
export function PlaysDialog({ plays, caption, onSelected }: Props) {
  const texts = useTexts();
  const { palette } = useTheme();
  // The caption stands outside the scrolling box, so it stays visible however far the list is
  // scrolled.
  return (
    <SideSheet title={texts.text('plays')}>
      <Box sx={{ p: 1 }}>
        <Label color={palette.secondary.main} padding={6}>
          {caption}
        </Label>
      </Box>
      <ScrollBox>
        {plays.length === 0 ? (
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
