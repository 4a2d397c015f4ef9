/*
 * Lets the user tick plays in a side sheet and hands the ticked ones to close. The ticks live in
 * useSelection: a tap on a row toggles its play, the title counts what is selected, and the OK bar
 * confirms. Without plays there is a message instead of the list and no OK bar, so nothing can be
 * confirmed.
 */
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import type { PlayState } from '#/models/play_state';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useSelection } from '#/ui/widgets/dialog/use_selection';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { playerNames } from '#/ui/widgets/plays/play_dialog_item';

type Props = {
  close: Close<readonly PlayState[]>;
  plays: readonly PlayState[];
};

/**
 * Compares the dates themselves, not their displayed text: 1 puts the play with the smaller date
 * behind the other.
 */
const newestFirst = (a: PlayState, b: PlayState) => (a.playDate < b.playDate ? 1 : -1);

/** Chooses some plays of one game, which the rows need not name. Its result is null when none has been ticked. */
export function PlaysMultiSelectDialog({ close, plays }: Props) {
  const texts = useTexts();
  // The order goes to useSelection together with close. The rows on screen are not sorted by it,
  // they keep the order of the given plays.
  const { selected, isSelected, toggle, confirm } = useSelection(close, newestFirst);
  return (
    <SideSheet title={texts.replaceText('items_selected', '%%games%%', selected.length)}>
      <ScrollBox>
        {plays.length === 0 ? (
          <Message message={texts.text('empty_message')} />
        ) : (
          <LongList items={plays} rowHeight={64} rowKey={({ id }) => id}>
            {play => (
              <SelectableRow
                selected={isSelected(play)}
                title={getHumanDateTimeStringLang(texts, play.playDate)}
                subtitle={playerNames(texts, play)}
                trailing={play.quantity > 1 && <span className="small">×{play.quantity}</span>}
                onTap={() => toggle(play)}
              />
            )}
          </LongList>
        )}
      </ScrollBox>
      {plays.length > 0 && <OkBar onPressed={confirm} />}
    </SideSheet>
  );
}
