/*
 * Weighs this device's games and plays against BGG's and shows the outcome as a verdict with the
 * differences beneath. The dialog asks for a new comparison when it opens; verdictOf turns that
 * into an icon, a colour and a sentence, which also decide the order of the buttons. listsOf
 * brings the differences into one uniform shape, so that a single component can count, fold and
 * show them. A chosen transfer closes the dialog before the job is followed elsewhere.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { getQuantityPlays, groupBy, sum } from '#/extensions/list';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { recordText } from '#/models/record_text';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import { blue, green, orange, red } from '#/res/hues';
import type { IconName } from '#/res/res_icons';
import { type Conflict, UpdateBGGState, type WaitingChange } from '#/store/update_bgg';
import { describeUnknown } from '#/sync/unknown_games';
import css from '#/ui/preferences/update_bgg_dialog.module.css';
import { UploadBGGViewModel } from '#/ui/preferences/viewmodels/upload_bgg_view_model';
import { followJob } from '#/ui/widgets/dialog/downloading_bgg_dialog';
import { type DialogAction, ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { showText } from '#/ui/widgets/dialog/show_text';
import { Alert } from '#/ui/widgets/elements/alert';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { UnlinkedGamesDialog } from '#/ui/widgets/games/unlinked_games_dialog';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * The icon is more than decoration: Comparison derives the severity of its alert from it and adds
 * a hint about linking games for 'info'. Changing an icon in verdictOf changes those too.
 */
type Verdict = Readonly<{
  icon: IconName;
  color: string;
  text: string;
  /** There is nothing that the user could do. */
  isSettled?: boolean;
}>;

/** Without BGG's lists there is nothing to say: two empty sides would look in step. */
export function verdictOf(texts: BoardGamesLocalizations, comparison: UpdateBGGState): Verdict {
  // The checks run from the most basic obstacle to the mildest remark, and the first that applies
  // wins. Differing entries, for instance, hide the fact that some changes were refused.
  const { loading, compared, logged, problem, waiting } = comparison;
  if (loading || compared === null) {
    return { icon: 'sync', color: orange[800], text: texts.text('loading') };
  }
  if (!logged) {
    return { icon: 'error', color: red[500], text: texts.text(problem ?? 'error_message') };
  }
  if (!UpdateBGGState.hasSameEntries(comparison)) {
    return { icon: 'warning', color: red[500], text: texts.text('upload_bgg_no_synced_msg') };
  }
  const count = (text: TextKey, changes: readonly WaitingChange[]) =>
    texts.replaceText(text, '%%CHANGES%%', changes.length);
  // Refused changes come before the waiting ones because they are part of `waiting` too; tested
  // later, they would be reported as merely on their way.
  const refused = waiting.filter(({ refusal }) => refusal);
  if (refused.length > 0) {
    return { icon: 'warning', color: red[500], text: count('upload_bgg_refused_msg', refused) };
  }
  // With three waiting changes of which two are taken, `unsent` holds one, the text counts 1 and
  // the verdict is not settled. Once the third is taken as well, the text says that BGG is busy,
  // and nothing is left to do.
  const unsent = waiting.filter(({ isTaken }) => !isTaken);
  if (waiting.length > 0) {
    const isSettled = unsent.length === 0;
    const text = isSettled ? texts.text('bgg_busy') : count('upload_bgg_waiting_msg', unsent);
    return { icon: 'sync', color: orange[800], text, isSettled };
  }
  // Reached only when the entries agree and nothing waits, so games without a link to BGG are a
  // remark and not a problem. The verdict is settled all the same.
  const unlinked = describeUnknown(texts, comparison.unknown);
  if (unlinked) return { icon: 'info', color: blue[500], text: unlinked, isSettled: true };
  const text = texts.text('upload_bgg_synced_msg');
  return { icon: 'thumb_up', color: green[500], text, isSettled: true };
}

/**
 * Icons that are absent here, such as 'warning' and 'sync', make the alert a warning.
 */
const severities: Readonly<Partial<Record<IconName, 'success' | 'info'>>> = {
  thumb_up: 'success',
  info: 'info',
};

/** Compares this device with BGG, and offers to send or import the differences. */
export function UpdateBGGDialog() {
  const app = useApp();
  const { texts } = app;
  const { comparison, reload, upload, download } = useViewModel(UploadBGGViewModel);
  // Runs when the dialog opens, and again only if `reload` changes its identity. `void` drops the
  // result, since an effect may return nothing but a cleanup function.
  useEffect(() => void reload(), [reload]);
  const close = useClose();
  // Takes the job itself and not its result, so that the work starts under followJob, after this
  // dialog has been closed.
  const follow = (job: typeof upload) => {
    close();
    followJob(app, job);
  };
  const { loading, logged } = comparison;
  // The text is used here only for the alert shown without BGG's lists; Comparison works out its
  // own verdict from the same state.
  const { text, isSettled } = verdictOf(texts, comparison);
  const sending: DialogAction = { text: 'upload', run: () => follow(upload) };
  const importing: DialogAction = { text: 'download', run: () => follow(download) };
  // The likelier remedy leads: if this device is behind BGG, importing comes before sending.
  const transfers = UpdateBGGState.isBehindBGG(comparison)
    ? [importing, sending]
    : [sending, importing];
  // A verdict that is not settled offers the transfers only once BGG's lists have arrived. While
  // loading, or after a failure, cancel is the only button.
  return (
    <ScaffoldDialog
      badge={<Icon name="cloud_upload" size={56} />}
      title={texts.text('upload_bgg')}
      actions={
        // The first one stands out, so it is what helps: where both agree, nothing is to be done.
        isSettled
          ? [{ text: 'ok' }, ...transfers]
          : [...(logged && !loading ? transfers : []), { text: 'cancel' }]
      }
    >
      {loading && <Loading text={texts.text('bgg_takes_time')} />}
      {!loading && !logged && <Alert severity="error">{text}</Alert>}
      {!loading && logged && <Comparison />}
    </ScaffoldDialog>
  );
}

function Comparison() {
  const { texts } = useApp();
  const { comparison } = useViewModel(UploadBGGViewModel);
  // Building the lists walks through every game and play, so it is done again only when the texts
  // or the comparison change.
  const lists = useMemo(() => listsOf(texts, comparison), [texts, comparison]);
  const { here, items, playsRef, unknown } = comparison;
  const { text, icon } = useMemo(() => verdictOf(texts, comparison), [texts, comparison]);
  // While the entries differ, the alert shows a longer text than the verdict's; the verdict's icon
  // still sets the severity.
  const isSame = UpdateBGGState.hasSameEntries(comparison);
  // Entries that exist only here are what an upload would add, so the note that uploads are public
  // appears just for them.
  const isOnlyHere = lists.gamesOnlyInLocal.length + lists.playsOnlyInLocal.length > 0;
  // Warns before an import, which would remove games here that are gone from BGG.
  const removesGames = UpdateBGGState.getGamesGoneFromBGG(comparison).length > 0;
  return (
    <>
      <Alert severity={severities[icon] ?? 'warning'}>
        {isSame ? text : texts.text('upload_bgg_no_synced_dialog_msg')}
        {isOnlyHere && ` ${texts.text('upload_is_public_msg')}`}
        {removesGames && ` ${texts.text('import_removes_games')}`}
        {icon === 'info' && `. ${texts.text('link_games_below_msg')}`}
      </Alert>
      <Entries text="changes_refused_by_bgg" entries={lists.refused} />
      <Entries text="changes_on_their_way" entries={lists.onTheirWay} />
      {lists.ofOthers.map(([user, entries]) => (
        <Entries key={user} text="changes_for_account" user={user} entries={entries} />
      ))}
      <Heading>{texts.text('games')}</Heading>
      <Count icon="cloud_download" text="games_in_bgg" count={items.length} />
      <Entries text="games_only_bgg" entries={lists.gamesOnlyInBGG} />
      <Entries text="games_duplicate_in_bgg" entries={lists.gamesDuplicatesInBGG} />
      <Count icon="phone_android" text="games_in_local" count={here.games} />
      <Unlinked count={unknown.games} />
      <Entries text="games_only_local" entries={lists.gamesOnlyInLocal} />
      <Heading>{texts.text('plays')}</Heading>
      <Count icon="cloud_download" text="games_in_bgg" count={getQuantityPlays(playsRef)} />
      <Entries text="games_only_bgg" entries={lists.playsOnlyInBGG} />
      <Entries text="games_duplicate_in_bgg" entries={lists.playsDuplicatesInBGG} />
      <Count icon="phone_android" text="games_in_local" count={here.plays} />
      <Unlinked count={unknown.plays} />
      <Entries text="plays_duplicate_here" entries={lists.playsDuplicatesInLocal} />
      <Entries text="games_only_local" entries={lists.playsOnlyInLocal} />
      <Entries text="conflicts" entries={lists.differentPlays} />
      <Heading>{texts.text('conflicts_collection')}</Heading>
      {lists.differentGames.length === 0 && <Count icon="casino" text="conflicts" count={0} />}
      <Entries text="conflicts" entries={lists.differentGames} />
    </>
  );
}

/** Games that were added by name, or their plays: a tap leads to where they are linked to BGG. */
function Unlinked({ count }: { count: number }) {
  const { navigator, texts } = useApp();
  const { keep } = useViewModel(UploadBGGViewModel);
  // `keep` has to wait until the dialog for linking is closed; run earlier, it would miss the
  // links made there.
  const open = async () => {
    await navigator.push(UnlinkedGamesDialog);
    await keep();
  };
  // Stands after the hooks because React needs the same hooks in the same order on each render,
  // even when the count drops to zero.
  if (count === 0) return null;
  return (
    <ButtonBase onClick={open} className={css.toggle}>
      <Icon name="chevron_right" />
      <Typography variant="normal">{texts.replaceText('games_not_in_bgg', '0', count)}</Typography>
    </ButtonBase>
  );
}

/** One line of a list, with all that is known of it. */
type Entry = Readonly<{
  /**
   * The position within its own list. It is unique there but not across lists, and it shifts when
   * earlier entries disappear.
   */
  key: number;
  title: string;
  subtitle?: string;
  /** How many plays it stands for. */
  quantity?: number;
  /**
   * The record that the line was made from; EntryRow shows it in full.
   */
  about: object;
}>;

/**
 * Turns each group of the comparison into entries. The helpers take the item and its index, so
 * they can be passed straight to `map`, after any filter, and number the keys from 0.
 */
function listsOf(texts: BoardGamesLocalizations, comparison: UpdateBGGState) {
  const named = (item: Readonly<{ name: string }>, key: number): Entry => ({
    key,
    title: item.name,
    about: item,
  });
  // Plays of this device carry only the id of their game, so ownPlay needs this map to find a
  // name.
  const gameNames = new Map(comparison.games.map(({ id, name }) => [id, name]));
  // A quantity of 3 adds " ×3" to the date; a quantity of 1, or none, leaves the date alone.
  const day = (date: string, quantity = 1) =>
    getHumanDateStringLang(texts, date) + (quantity > 1 ? ` ×${quantity}` : '');
  const playRef = (play: PlayRef, key: number): Entry => ({
    key,
    title: play.gameName,
    subtitle: day(play.date, play.quantity),
    quantity: play.quantity,
    about: play,
  });
  // If the game's name is not found, the date moves up to be the title, so the row is never
  // without one.
  const ownPlay = (play: PlaysRepository, key: number): Entry => {
    const game = gameNames.get(play.gameId);
    const date = day(play.playDate, play.quantity);
    const names = game ? { title: game, subtitle: date } : { title: date };
    return { key, ...names, quantity: play.quantity, about: play };
  };
  // A conflict with a date, quantity 2 and two texts reads "date ×2: first, second". Without a
  // date, the filter drops the missing part, and no stray colon is left in front.
  const conflict = (item: Conflict, key: number): Entry => {
    const what = item.texts.map(text => texts.text(text)).join(', ');
    const subtitle = [item.date && day(item.date, item.quantity), what].filter(Boolean).join(': ');
    return { ...named(item, key), subtitle, quantity: item.quantity };
  };
  // A change whose account is null counts as the current user's own. The others are grouped by
  // account below, so that each account gets a line of its own.
  const own = comparison.waiting.filter(({ account }) => account === null);
  const others = comparison.waiting.filter(({ account }) => account !== null);
  return {
    gamesOnlyInBGG: UpdateBGGState.getGamesOnlyInBGG(comparison).map(named),
    gamesDuplicatesInBGG: UpdateBGGState.getGamesDuplicatesInBGG(comparison).map(named),
    gamesOnlyInLocal: UpdateBGGState.getGamesOnlyInLocal(comparison).map(named),
    playsOnlyInBGG: UpdateBGGState.getPlaysOnlyInBGG(comparison).map(playRef),
    playsDuplicatesInBGG: UpdateBGGState.getPlaysDuplicatesInBGG(comparison).map(playRef),
    playsDuplicatesInLocal: UpdateBGGState.getPlaysDuplicatesInLocal(comparison).map(ownPlay),
    playsOnlyInLocal: UpdateBGGState.getPlaysOnlyInLocal(comparison).map(ownPlay),
    differentGames: UpdateBGGState.getConflicts(comparison, 'game').map(conflict),
    differentPlays: UpdateBGGState.getConflicts(comparison, 'play').map(conflict),
    refused: own
      .filter(({ refusal }) => refusal)
      .map((change, key) => ({ ...named(change, key), subtitle: change.refusal ?? '' })),
    onTheirWay: own.filter(({ refusal }) => !refusal).map(named),
    ofOthers: [...groupBy(others, ({ account }) => account ?? '')].map(
      ([user, changes]) => [user, changes.map(named)] as const,
    ),
  };
}

const Heading = ({ children }: { children: ReactNode }) => (
  <Typography variant="headline5" component="h3" className={css.heading}>
    {children}
  </Typography>
);

/**
 * Entries takes over `text` but leaves out `count`, which it adds up from its entries.
 */
type CountProps = { text: TextKey; count: number };

/**
 * Shows zero as well, unlike Entries, because the totals of both sides are meant to be compared.
 */
function Count({ icon, text, count }: CountProps & { icon: IconName }) {
  const { texts } = useApp();
  return (
    <Typography variant="normal" component="p" className={css.count}>
      <Icon name={icon} />
      {texts.replaceText(text, '%items%', count)}
    </Typography>
  );
}

/** Opens with a tap; an empty one is not worth a line. */
function Entries({
  text,
  user = '',
  entries,
}: Omit<CountProps, 'count'> & { user?: string; entries: readonly Entry[] }) {
  const { texts } = useApp();
  const { test } = useViewModel(UploadBGGViewModel);
  // Each list remembers for itself whether it is open, and its rows are built only while it is.
  const [isOpen, setOpen] = useState(false);
  if (entries.length === 0) return null;
  // The heading counts plays and not rows: one entry with quantity 3 and one without a quantity
  // give 4.
  return (
    <>
      <ButtonBase aria-expanded={isOpen} onClick={() => setOpen(!isOpen)} className={css.toggle}>
        <Icon name={isOpen ? 'expand_more' : 'chevron_right'} />
        <Typography variant="normal" className={css.difference}>
          {texts.replaceSomeText(text, {
            '%items%': sum(entries.map(({ quantity = 1 }) => quantity)),
            '%user%': user,
          })}
        </Typography>
      </ButtonBase>
      {isOpen && (
        <LongList items={entries} rowHeight={({ subtitle }) => (subtitle ? 52 : 32)} rowKey={keyOf}>
          {entry => <EntryRow entry={entry} isOpenable={test} />}
        </LongList>
      )}
    </>
  );
}

/**
 * Defined outside the component, so the list gets the same function on each render.
 */
const keyOf = ({ key }: Entry): number => key;

function EntryRow({ entry, isOpenable }: { entry: Entry; isOpenable: boolean }) {
  const app = useApp();
  const { title, subtitle, about } = entry;
  // The text of the record is put together only on a tap, not for each row that is drawn.
  const showAll = () => showText(app, app.texts.text('info'), recordText(about));
  // `noWrap` keeps the title and the subtitle to one line each. Entries gives the list fixed
  // heights, 32 for a title alone and 52 with a subtitle, and a wrapped text would outgrow them.
  const lines = (
    <>
      <Typography variant="normal" component="div" noWrap>
        {title}
      </Typography>
      {subtitle && (
        <Typography variant="small" component="div" noWrap>
          {subtitle}
        </Typography>
      )}
    </>
  );

  // Only a row that can be opened becomes a button; the others stay plain text, so they do not
  // take the focus for nothing.
  return isOpenable ? (
    <ButtonBase onClick={showAll} className={css.entry}>
      {lines}
    </ButtonBase>
  ) : (
    <div className={css.entry}>{lines}</div>
  );
}
