import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/app/app';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Input } from '#/ui/widgets/elements/input';
import css from '#/ui/widgets/lists/search.module.css';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';
import { Icon } from '#/ui/widgets/pictures/icon';
import { IconWithSignal } from '#/ui/widgets/pictures/icon_with_signal';

/** A button after the field. A marked one has a red dot: its filter is in force. */
export type SearchAction = Readonly<{
  icon: IconName;
  label: string;
  marked?: boolean;
  /** It is on while it is marked. */
  toggles?: boolean;
  onPressed: () => void;
}>;

type Props = {
  /** Called with the whole text when the user pauses, also when the field has been emptied. */
  onSearch?: (text: string) => void;
  /** For a screen that reads the text at every letter, or empties the field itself. */
  searchController?: SearchBGGController;
  hintText?: string;
  /** Shorter texts are not searched for. */
  minLengthText?: number;
  /** How much was found, for those who do not see the list change. */
  found?: number | undefined;
  actions?: readonly SearchAction[];
};

/** The search field on top of lists and in pickers. */
export function Search({
  onSearch = () => {},
  searchController,
  hintText,
  minLengthText = 0,
  found,
  actions = [],
}: Props) {
  const { texts, visibility } = useApp();
  const [ownController] = useState(() => new SearchBGGController());
  const controller = searchController ?? ownController;
  const text = useSyncExternalStore(controller.subscribe, () => controller.text);
  const search = useEffectEvent(onSearch);
  useEffect(() => () => controller.stop(), [controller]);
  const answer = useRef<HTMLSpanElement>(null);
  const clear = () => {
    controller.clear();
    onSearch('');
  };
  // When the user has left the list, the search text is cleared: other ways lead back to it, and those
  // promise the whole list.
  const forget = useEffectEvent(() => {
    if (visibility.isPutAside && controller.text !== '') clear();
  });
  useEffect(() => visibility.subscribe(() => forget()), [visibility]);
  return (
    <div role="search" className={css.search}>
      <Input
        type="search"
        value={text}
        placeholder={hintText ?? texts.text('search')}
        onChange={({ target }) => controller.type(target.value, minLengthText, search)}
        // A phone's keyboard covers half of what was found, and closes when the focus leaves the field.
        onKeyDown={({ key }) => key === 'Enter' && answer.current?.focus({ preventScroll: true })}
        start={<Icon name="search" />}
        end={
          text !== '' && (
            <IconButton aria-label={texts.text('clear_search')} color="inherit" onClick={clear}>
              <Icon name="close" />
            </IconButton>
          )
        }
        aria-label={hintText ?? texts.text('search')}
        enterKeyHint="search"
        className={css.field}
      />
      <span ref={answer} role="status" tabIndex={-1} className="onlySaid">
        {text !== '' && found !== undefined && tellCount(texts, found)}
      </span>
      {actions.map(({ icon, label, marked = false, toggles = false, onPressed }) => (
        <IconButton
          key={icon}
          aria-label={label}
          {...(toggles && { 'aria-pressed': marked })}
          color="inherit"
          onClick={onPressed}
        >
          <IconWithSignal icon={icon} signal={marked} />
        </IconButton>
      ))}
    </div>
  );
}

const tellCount = (texts: BoardGamesLocalizations, found: number): string =>
  found === 0 ? texts.text('nothing_found') : texts.withValue('found', String(found));
