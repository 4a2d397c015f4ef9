import { clsx } from 'clsx';
import {
  type KeyboardEvent,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { EntryIdContext } from '#/app/entry';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { isShortcut } from '#/ui/widgets/frames/arrow_keys';
import css from '#/ui/widgets/inputs/keypad_sheet.module.css';
import {
  type KeypadKey,
  type KeypadResult,
  keypadResult,
  unfinishedResult,
} from '#/ui/widgets/inputs/keypad_text';
import { Icon } from '#/ui/widgets/pictures/icon';

/** "=" and "ok" take the number over. */
type KeyName = KeypadKey | '=' | 'ok';
const isDone = (key: KeyName): key is '=' | 'ok' => key === '=' || key === 'ok';

/** A key and how many of the four columns, and of the rows, it takes. */
export type KeyPlace = readonly [key: KeyName, columns?: number, rows?: number];

/** For scores that are entered one after the other: "ok" goes on to the next. */
export const scoreKeys: readonly KeyPlace[] = [
  ...[['7'], ['8'], ['9'], ['delete']],
  ...[['4'], ['5'], ['6'], ['+']],
  ...[['1'], ['2'], ['3'], ['-']],
  ...[['clear'], ['0'], ['ok', 2]],
] as const;

type Props = {
  keys: readonly KeyPlace[];
  /** The first digit takes the place of it; a sign goes on from it. */
  start: string;
  /** The text after a key was pressed. */
  type: (text: string, key: KeypadKey) => string;
  /** The typed text as it is shown. */
  display: (text: string, result: KeypadResult | null) => ReactNode;
};

/** The keys of a keyboard that do the same as ours. */
const keyboardKeys: Readonly<Record<string, KeyName>> = {
  Backspace: 'delete',
  Delete: 'clear',
  Enter: 'ok',
};

const takeFocus = (element: HTMLElement | null) => element?.focus();

type SheetProps = Props & { close: Close<KeypadResult>; title: string };

/** Asks for one number. Its result is null when the user leaves without "ok". */
export function KeypadSheet({ close, title, ...props }: SheetProps) {
  return (
    <BottomSheetDialog title={title}>
      <Keypad {...props} onDone={close} />
    </BottomSheetDialog>
  );
}

/** Without a result, the user has taken away the number that was there. */
type Take = (result?: KeypadResult) => void;

type KeypadProps = Props & {
  /** Whether the number can be deleted. */
  optional?: boolean;
  /** Tells screen readers which number is being entered, if there are several. */
  label?: string;
  /** For what is to be stored at every key. */
  onTyped?: (result: KeypadResult) => void;
  /**
   * Takes what was typed without "ok" when the user goes on to another number, or leaves where none stood.
   */
  onLeft?: Take;
  onDone: Take;
};

/**
 * Large keys for one thumb. Only "ok" and going on to another number replace a number that stood there:
 * leaving asks first, and then changes nothing.
 */
export function Keypad({
  label,
  keys,
  start,
  type,
  display,
  optional = false,
  onTyped = () => {},
  onLeft,
  onDone,
}: KeypadProps) {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  const isTaken = useRef(false);
  const [typed, setTyped] = useState<string | null>(null);
  const text = typed ?? start;
  const result = keypadResult(text);
  const isTakenAway = optional && typed === '' && start !== '';
  const isComplete = result !== null || isTakenAway;
  const left = unfinishedResult(text);
  const tell = useEffectEvent(() => {
    if (result) onTyped(result);
  });
  useEffect(() => {
    if (typed !== null) tell();
  }, [typed]);
  const take = useEffectEvent(() => {
    if (typed === null || !(left || isTakenAway) || isTaken.current) return;
    isTaken.current = true;
    onLeft?.(left ?? undefined);
  });
  useEffect(
    () => () => {
      // The sheet stays open while the user goes on to another number.
      if (navigator.stack.some(entry => entry.id === id)) take();
    },
    [navigator, id],
  );
  const isKept = onLeft !== undefined && start === '' && left !== null;
  useAskBeforeLeaving(typed !== null && typed !== start && !isKept);
  // The caller continues as soon as the sheet closes, without waiting for its animation.
  useEffect(
    () =>
      isKept
        ? navigator.guard(id, async () => {
            take();
            return true;
          })
        : undefined,
    [navigator, id, isKept],
  );
  const press = (key: KeyName) => {
    if (!isDone(key)) {
      const first = /\d/.test(key) ? '' : start;
      isTaken.current = false;
      setTyped(current => type(current ?? first, key));
    } else if (isComplete) {
      isTaken.current = true;
      onDone(result ?? undefined);
    }
  };
  const pressOnKeyboard = (event: KeyboardEvent) => {
    // A key of the sheet that has the focus is pressed by it.
    if (event.key === 'Enter' && event.target !== event.currentTarget) return;
    const key = keyboardKeys[event.key] ?? keys.find(([key]) => key === event.key)?.[0];
    if (!key || isShortcut(event)) return;
    event.preventDefault();
    press(key);
  };
  return (
    <div
      ref={takeFocus}
      tabIndex={-1}
      {...(label && { role: 'group', 'aria-label': label })}
      onKeyDown={pressOnKeyboard}
      className={css.keypad}
    >
      <div role="status" className={css.typed}>
        {display(text, result)}
      </div>
      <div className={css.keys}>
        {keys.map(([key, columns = 1, rows = 1]) => (
          <Key
            key={key}
            name={key}
            area={`span ${rows} / span ${columns}`}
            dimmed={isDone(key) && !isComplete}
            press={() => press(key)}
          />
        ))}
      </div>
    </div>
  );
}

type KeyProps = { name: KeyName; area: string; dimmed: boolean; press: () => void };

function Key({ name, area, dimmed, press }: KeyProps) {
  const texts = useTexts();
  const touched = useRef(false);
  const label = labels[name];
  const touch = () => {
    touched.current = true;
    press();
  };
  const click = () => {
    if (!touched.current) press();
    touched.current = false;
  };
  return (
    <ButtonBase
      aria-label={label && texts.text(label)}
      aria-disabled={dimmed}
      // Two quick thumbs overlap, and then the browser tells of no click: a touch counts at once.
      // Closing waits for the click, which would hit what lies below the sheet.
      onPointerDown={isDone(name) ? undefined : touch}
      onClick={click}
      className={clsx(css.key, look(name), dimmed && css.dimmed)}
      style={{ gridArea: area }}
    >
      {faces[name] ?? name}
    </ButtonBase>
  );
}

const labels: Readonly<Partial<Record<KeyName, TextKey>>> = {
  delete: 'delete',
  clear: 'clear',
  '=': 'ok',
  ok: 'ok',
};

const faces: Readonly<Partial<Record<KeyName, ReactNode>>> = {
  delete: <Icon name="backspace_outlined" />,
  clear: 'AC',
  '-': '−',
  ok: <Icon name="check" size={32} />,
};

const look = (name: KeyName) =>
  isDone(name) ? css.done : /\d/.test(name) ? css.digit : name === 'clear' ? css.clear : css.sign;
