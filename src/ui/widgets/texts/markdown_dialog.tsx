/*
 * Lets the user write Markdown below a live preview of it. The textarea holds its own text and
 * starts from `begun`; a change, typed or made by the toolbar, runs through `change`, which renews
 * the preview and reports the text to the caller. Saving hands the current text to `save` and
 * closes the dialog afterwards.
 */
import { clsx } from 'clsx';
import { useId, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { Modal } from '#/ui/widgets/dialog/modal';
import { SheetHeader } from '#/ui/widgets/dialog/sheet_header';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import field from '#/ui/widgets/inputs/field.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/texts/markdown_dialog.module.css';
import { format, type MarkdownFormat } from '#/ui/widgets/texts/markdown_format';
import { MarkdownView } from '#/ui/widgets/texts/markdown_view';

type Props = {
  close: Close<void>;
  title: string;
  /** As it is stored. */
  text: string;
  /**
   * Stands below the field; an empty one leaves the paragraph out.
   */
  hint: string;
  /** What the user goes on from. */
  begun: string;
  /**
   * Gets the whole text after a change, not just the letters that are new.
   */
  onTyped: (text: string) => void;
  /** The text stays here until it is stored. */
  save: (text: string) => Promise<unknown>;
};

/** Edits notes in Markdown. */
export function MarkdownDialog({ close, title, text, hint, begun, onTyped, save }: Props) {
  const texts = useTexts();
  const [titleId, hintId] = [useId(), useId()];
  const [current, setCurrent] = useState(begun);
  // `close` waits for `save`: if that rejects, the dialog stays open and the text is still in it.
  const [isSaving, finish] = useBusy(async () => {
    await save(current);
    close();
  });
  // Both ways of changing the text have to end here. Setting the textarea's value from code fires
  // no change event, so without the call in `write` the preview, the saved text and the caller
  // would miss what the toolbar did.
  const change = (changed: string) => {
    setCurrent(changed);
    onTyped(changed);
  };
  // Compared with the stored text, not with `begun`: notes taken up again from an earlier time
  // count as unsaved at once, and typing back to the stored text ends that.
  useAskBeforeLeaving(current !== text);
  const writing = useRef<HTMLTextAreaElement>(null);
  const write = (name: MarkdownFormat) => {
    if (!writing.current) return;
    // The selection is known only to the element, so the text is read from there along with it.
    // With "a good game", 2 to 6 selected and `bold`, the result is "a **good** game" with 4 to 8
    // selected.
    const { value, selectionStart, selectionEnd } = writing.current;
    const changed = format({ text: value, start: selectionStart, end: selectionEnd }, name);
    writing.current.value = changed.text;
    // This has to follow the new value: the positions count in the changed text, and setting a
    // value moves the cursor.
    writing.current.setSelectionRange(changed.start, changed.end);
    writing.current.focus();
    change(changed.text);
  };
  return (
    <Modal place="everywhere" titleId={titleId}>
      <SheetHeader
        atTop
        id={titleId}
        title={title}
        action={
          <IconButton
            color="inherit"
            aria-label={texts.text('save')}
            busy={isSaving}
            onClick={finish}
          >
            <Icon name="save" />
          </IconButton>
        }
      />
      <div className={css.text}>
        <MarkdownView text={current} />
      </div>
      <div className={css.field}>
        <Toolbar onPressed={write} />
        {/* It keeps its own text: setting it from outside would move the cursor. */}
        <textarea
          ref={writing}
          aria-label={texts.text('write_markdown')}
          aria-describedby={hintId}
          placeholder={texts.text('write_markdown')}
          defaultValue={begun}
          onChange={event => change(event.target.value)}
          className={clsx('headline5', field.field)}
        />
        {hint && (
          <Typography id={hintId} variant="small" component="p">
            {hint}
          </Typography>
        )}
      </div>
    </Modal>
  );
}

/**
 * The format, its icon and the key of its label, in the order of the buttons. The format is also
 * the React key, so it may stand here only once.
 */
const tools: readonly (readonly [MarkdownFormat, IconName, TextKey])[] = [
  ['bold', 'format_bold', 'format_bold'],
  ['italic', 'format_italic', 'format_italic'],
  ['strikethrough', 'strikethrough_s', 'format_strikethrough'],
  ['link', 'link', 'format_link'],
  ['title', 'title', 'format_title'],
  ['list', 'format_list_bulleted', 'format_list'],
  ['code', 'code', 'format_code'],
  ['quote', 'format_quote', 'format_quote'],
  ['separator', 'horizontal_rule', 'format_separator'],
  ['image', 'image', 'format_image'],
];

function Toolbar({ onPressed }: { onPressed: (name: MarkdownFormat) => void }) {
  const texts = useTexts();
  return (
    <div
      role="toolbar"
      // The text keeps the focus, and the phone's keyboard stays where it is.
      onMouseDown={event => event.preventDefault()}
      className={css.tools}
    >
      {tools.map(([name, icon, label]) => (
        <IconButton
          key={name}
          color="inherit"
          aria-label={texts.text(label)}
          onClick={() => onPressed(name)}
        >
          <Icon name={icon} />
        </IconButton>
      ))}
    </div>
  );
}
