import { Box, Fab, useTheme, Zoom } from '@mui/material';
import { Suspense, type UIEvent, use, useEffect, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { ErrorBoundary } from '#/app/error_boundary';
import { useViewModel } from '#/app/use_view_model';
import { isChristmas, isHalloween, now } from '#/extensions/date_time';
import type { BoardgameTab } from '#/models/enumerations';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import { BGGNavigationBar } from '#/ui/main/bgg_navigation_bar';
import { type Section, sections } from '#/ui/main/sections';
import { SyncIndicator } from '#/ui/main/sync_indicator';
import { MainContainerViewModel } from '#/ui/main/viewmodels/main_container_view_model';
import { Icon } from '#/ui/widgets/icon';
import { Loading } from '#/ui/widgets/loading';
import { BackButton, TopBar } from '#/ui/widgets/screen';
import { SvgPictureView } from '#/ui/widgets/svg_picture';

const loaded = new Map<BoardgameTab, Promise<Section>>();

function load(tab: BoardgameTab): Promise<Section> {
  const known = loaded.get(tab);
  if (known) return known;
  const section = sections[tab]?.load() ?? Promise.reject(new Error(`${tab} has no section`));
  loaded.set(tab, section);
  // Without a connection it may fail; the next try may have more luck.
  section.catch(() => loaded.delete(tab));
  return section;
}

/** The home of the application: one section at a time, chosen in the bar below. */
export function MainScreen() {
  const { texts } = useApp();
  const { tab, inBar, open, changeTab, chooseTab } = useViewModel(MainContainerViewModel);
  useEffect(() => void open(), [open]);
  const title = sections[tab]?.title;
  return (
    <Box sx={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
      <TopBar
        leading={
          inBar.includes(tab) ? (
            <SyncIndicator />
          ) : (
            <BackButton onPressed={() => changeTab('MORE')} />
          )
        }
        title={title && <Title text={texts.text(title)} decorated={tab === 'DASHBOARD'} />}
        actions={
          <Suspense>
            <SectionActions key={tab} tab={tab} />
          </Suspense>
        }
      />
      <ErrorBoundary key={tab}>
        <Suspense fallback={<Loading />}>
          <SectionView tab={tab} />
        </Suspense>
      </ErrorBoundary>
      <BGGNavigationBar tabs={inBar} selected={tab} onSelected={chooseTab} />
    </Box>
  );
}

/** On a few days of the year the name of the application is dressed up. */
function Title({ text, decorated }: { text: string; decorated: boolean }) {
  const [before, after] = (decorated && seasonalPictures(now())) || [];
  if (!before || !after) return text;
  return (
    <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center', gap: 0.75 }}>
      <SvgPictureView picture={before} size={28} />
      {text}
      <SvgPictureView picture={after} size={28} />
    </Box>
  );
}

function seasonalPictures(date: string): readonly [SvgPicture, SvgPicture] | null {
  if (isHalloween(date)) return [ResSvg.ghost, ResSvg.pumpkin];
  return isChristmas(date) ? [ResSvg.christmas, ResSvg.christmas2] : null;
}

function SectionActions({ tab }: { tab: BoardgameTab }) {
  const { Actions } = use(load(tab));
  return Actions ? <Actions /> : null;
}

/** The round button gets out of the way while the user reads on, and comes back with a step up. */
function SectionView({ tab }: { tab: BoardgameTab }) {
  const app = useApp();
  const theme = useTheme();
  const { View, add } = use(load(tab));
  const [reading, setReading] = useState(false);
  const position = useRef(0);
  const scrolled = ({ target }: UIEvent) => {
    const { scrollTop } = target as HTMLElement;
    if (Math.abs(scrollTop - position.current) < 8) return;
    setReading(scrollTop > position.current);
    position.current = scrollTop;
  };
  return (
    <Box
      component="main"
      onScrollCapture={scrolled}
      sx={{ position: 'relative', flex: 1, minHeight: 0 }}
    >
      <View />
      {add && (
        <Zoom in={!reading} timeout={200}>
          <Fab
            color="primary"
            aria-label={app.texts.text(add.label)}
            onClick={() => add.run(app)}
            sx={{ position: 'absolute', right: 16, bottom: 16, zIndex: theme.zIndex.fab }}
          >
            <Icon name={add.icon ?? 'add'} />
          </Fab>
        </Zoom>
      )}
    </Box>
  );
}
