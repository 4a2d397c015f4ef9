/*
 * Draws the main screen: a top bar, the navigation bar and the sections opened so far, of which
 * one is uncovered. The view model holds the chosen tab, and a deferred copy of it decides which
 * section is shown. Sections are loaded later than the screen, so both their actions and their
 * views cope with one that is not there yet. Each section also hides or shows its own round button
 * as it scrolls.
 */
import { clsx } from 'clsx';
import { memo, type UIEvent, useDeferredValue, useEffect, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { ErrorBoundary } from '#/app/error_boundary';
import { Kept } from '#/app/kept';
import { type Later, useLater } from '#/app/load_later';
import { PageAhead } from '#/app/page_ahead';
import { useViewModel } from '#/app/use_view_model';
import { useWasDrawn } from '#/app/use_was_drawn';
import { getTitle } from '#/extensions/boardgame_tab';
import { isChristmas, isHalloween, now } from '#/extensions/date_time';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import type { AppState } from '#/store/app_state';
import { BGGNavigationBar } from '#/ui/main/bgg_navigation_bar';
import css from '#/ui/main/main_screen.module.css';
import { type Section, sections } from '#/ui/main/sections';
import { SyncIndicator } from '#/ui/main/sync_indicator';
import { useAhead } from '#/ui/main/use_ahead';
import { MainContainerViewModel } from '#/ui/main/viewmodels/main_container_view_model';
import { RoundButton } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';
import { BackButton, TopBar } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** The home of the application: one section at a time, chosen in the bar below. */
export function MainScreen() {
  const { texts } = useApp();
  // The navigation bar gets chosenTab directly; title, actions and sections follow the deferred
  // tab and so change together.
  const { tab: chosenTab, inBar, open, chooseTab, closeTab } = useViewModel(MainContainerViewModel);
  // The bar answers a tap at once, while the section is still being drawn.
  const tab = useDeferredValue(chosenTab);
  const wasDrawn = useWasDrawn();
  // Opening waits until the screen has been drawn once, so that its work does not hold up the
  // first picture.
  useEffect(() => {
    if (wasDrawn) void open();
  }, [open, wasDrawn]);
  // Sections in drawn stay mounted when another tab is shown: they are only covered, and keep
  // their state.
  const { drawn, section, page } = useAhead(tab, wasDrawn);
  const title = tab === 'DASHBOARD' ? texts.text('name') : getTitle(texts, tab);
  return (
    <div className={css.page}>
      <TopBar
        leading={inBar.includes(tab) ? <SyncIndicator /> : <BackButton onPressed={closeTab} />}
        title={title}
        decorated={tab === 'DASHBOARD' ? <Seasonal text={title} /> : title}
        actions={<SectionActions key={tab} section={sections[tab].section} />}
      />
      <BGGNavigationBar tabs={inBar} selected={chosenTab} onSelected={chooseTab} />
      <main className={css.sections}>
        {drawn.map(each => (
          <Kept key={each} covered={each !== tab} ahead={each === section}>
            <ErrorBoundary>
              <SectionView section={sections[each].section} />
            </ErrorBoundary>
          </Kept>
        ))}
        {page && <PageAhead key={page.route} page={page} />}
      </main>
    </div>
  );
}

/** On a few days of the year the name of the application is dressed up. */
function Seasonal({ text }: { text: string }) {
  // On ordinary days there is no pair, both names are undefined and the plain text is returned.
  const [before, after] = seasonalPictures(now()) ?? [];
  if (!before || !after) return text;
  return (
    <div className={css.seasonal}>
      <SvgPictureView picture={before} size={28} />
      {text}
      <SvgPictureView picture={after} size={28} />
    </div>
  );
}

function seasonalPictures(date: string): readonly [SvgPicture, SvgPicture] | null {
  if (isHalloween(date)) return [ResSvg.ghost, ResSvg.pumpkin];
  return isChristmas(date) ? [ResSvg.christmas, ResSvg.christmas2] : null;
}

const LayoutsViewModel = {
  // Both preferences are joined into one string, which an effect compares by value: a change of
  // either gives a new string, and anything else leaves it equal.
  select: ({ preferences }: AppState) => ({
    layouts: `${preferences.gamesListLayout} ${preferences.playsListLayout}`,
  }),
  operations: () => ({}),
};

type SectionProps = { section: Later<Section> };

function SectionActions({ section }: SectionProps) {
  // Until the section is loaded, and for a section without actions, this is undefined and nothing
  // is drawn.
  const Actions = useLater(section).loaded?.Actions;
  return Actions ? <Actions /> : null;
}

/** The round button gets out of the way while the user reads on, and comes back with a step up. */
const SectionView = memo(({ section }: SectionProps) => {
  const app = useApp();
  const { loaded, failure } = useLater(section);
  const [reading, setReading] = useState(false);
  // A ref, because remembering the position must not cause a render at each scroll event.
  const position = useRef(0);
  // After a change of the layout, the section starts at its top.
  const { layouts } = useViewModel(LayoutsViewModel);
  // The string always contains a space, so the condition always holds; it is there to make layouts
  // the trigger of this effect.
  useEffect(() => {
    if (layouts) setReading(false);
  }, [layouts]);
  // The button is in its place when the user comes back.
  useEffect(() => app.visibility.subscribe(() => setReading(false)), [app]);
  const scrolled = ({ target }: UIEvent) => {
    const { scrollTop } = target as HTMLElement;
    // Small steps are ignored but not lost, since the position stays as it was. From 100, a scroll
    // to 105 does nothing, 108 hides the button, and 99 then brings it back.
    if (Math.abs(scrollTop - position.current) < 8) return;
    setReading(scrollTop > position.current);
    position.current = scrollTop;
  };
  // Thrown while rendering, the failure reaches the ErrorBoundary around this section, and the
  // bars stay usable.
  if (failure) throw failure;
  if (!loaded) return <Loading />;
  const { View, add } = loaded;
  // Scroll events of inner elements do not bubble, so they are caught in the capture phase. The
  // target is the element that scrolled, not this div.
  return (
    <div onScrollCapture={scrolled} className={clsx(css.section, add && 'roomForButton')}>
      <View />
      {add && (
        <RoundButton
          aria-label={app.texts.text(add.label)}
          onClick={() => add.run(app)}
          className={clsx('hiddenWhileTyping', css.add, reading && css.away)}
        >
          <Icon name={add.icon ?? 'add'} />
        </RoundButton>
      )}
    </div>
  );
});
