/*
 * Enters the five counts of one level for one player on a single keypad. `position` says which
 * entry of `counts` is being typed; tapping a count jumps there and finishing one moves on to the
 * next. Typed values go to the view model, and the dialog reads them back from `players`, so the
 * title and all counts show what is stored.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import {
  type NekoSyndicateLevel,
  NekoSyndicatePointLevelMiniAppState,
} from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import { NekoSvg } from '#/res/neko_svg';
import type { SvgPicture } from '#/res/res_svg';
import css from '#/ui/mini_apps/neko_points_dialog.module.css';
import { NekoSyndicatePointsViewModel } from '#/ui/mini_apps/viewmodels/neko_syndicate_points_view_model';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Keypad } from '#/ui/widgets/inputs/keypad_sheet';
import { type KeypadKey, typeNumber } from '#/ui/widgets/inputs/keypad_text';
import { numberKeys } from '#/ui/widgets/inputs/numberic_keyboard_dialog';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/**
 * Taken from the model, so an entry in `counts` can't name a field that doesn't exist there.
 */
type Count = keyof NekoSyndicatePointLevelMiniAppState;

/**
 * The order here is the order on the screen and of typing. `worth` only decides the factor shown
 * and its colour; the points in the title come from `NekoSyndicatePointLevelMiniAppState.value`.
 */
const counts: readonly Readonly<{
  name: Count;
  picture: SvgPicture;
  text: TextKey;
  worth: 1 | -2;
}>[] = [
  { name: 'byDeliver', picture: NekoSvg.sushi, text: 'neko_by_deliver', worth: 1 },
  { name: 'completedCard', picture: NekoSvg.cardChecked, text: 'neko_completed_card', worth: 1 },
  {
    name: 'sushiNoDeliver',
    picture: NekoSvg.cardNoDeliver,
    text: 'neko_sushi_no_deliver',
    worth: -2,
  },
  {
    name: 'cardAnyDeliver',
    picture: NekoSvg.cardFailed,
    text: 'neko_card_any_deliver',
    worth: -2,
  },
  { name: 'emptyCard', picture: NekoSvg.cardEmpty, text: 'neko_empty_card', worth: -2 },
];

/** No count reaches a hundred. */
function typeCount(text: string, key: KeypadKey): string {
  // A key that would make the text longer than two characters is ignored: "12" and then 3 stays
  // "12".
  const typed = typeNumber(text, key);
  return typed.length > 2 ? text : typed;
}

type Props = { resultId: number; level: NekoSyndicateLevel };

/** The counts of one level, one after the other. Every key is stored at once. */
export function NekoPointsDialog({ resultId, level }: Props) {
  const texts = useTexts();
  const close = useClose();
  const { players, onChangeLevel } = useViewModel(NekoSyndicatePointsViewModel);
  const [position, setPosition] = useState(0);
  // Looked up again by id on each draw, so the dialog holds no copy that could fall behind the
  // stored counts.
  const player = players.find(({ result }) => result.id === resultId);
  const current = counts[position];
  // Comes after all hooks, which React needs in the same order each time. If the result is no
  // longer among the players, the dialog draws nothing.
  if (!player || !current) return null;
  const { result, sheet } = player;
  // The sheet keeps its levels apart, so typing here leaves the counts of the other levels alone.
  const entered = sheet[level];
  const value = NekoSyndicatePointLevelMiniAppState.value(entered);
  // Goes on from wherever the user jumped to, without returning to counts left out before. At the
  // last, position 4, 4 + 1 is not below 5 and the dialog closes.
  const next = () => (position + 1 < counts.length ? setPosition(position + 1) : close());

  // The level's number in the title is the last character of its key, so the keys must end in a
  // single digit. The keypad has the count's name as its React key: each count gets a fresh one
  // that begins with the stored number, not with the digits typed for the count before.
  return (
    <BottomSheetDialog
      title={`${texts.replaceText('neko_level', '%%NUMBER%%', level.slice(-1))} · ${texts.replaceText('count_score', '0', value)}`}
    >
      <div className={css.sheet}>
        <div className={css.counts}>
          {counts.map(({ name, picture, text, worth }, index) => (
            <ButtonBase
              key={name}
              aria-current={index === position}
              onClick={() => setPosition(index)}
              className={css.count}
            >
              <SvgPictureView picture={picture} />
              <Typography variant="nano" className={css.name}>
                {texts.text(text)}
              </Typography>
              <Typography variant="extrabig">{entered[name]}</Typography>
              <Typography variant="small" className={worth < 0 ? css.negative : undefined}>
                {worth < 0 ? '× -2' : '× 1'}
              </Typography>
            </ButtonBase>
          ))}
        </div>
        <Keypad
          key={current.name}
          keys={numberKeys}
          start={String(entered[current.name])}
          type={typeCount}
          display={text => <Typography variant="extrabig">{text}</Typography>}
          onTyped={({ value }) => void onChangeLevel(result, level, { [current.name]: value })}
          onDone={next}
        />
      </div>
    </BottomSheetDialog>
  );
}
