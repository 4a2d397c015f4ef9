/*
 * Builds the common frame of a page of statistics: a header with a share button, a summary, tabs
 * and the content of the chosen tab. The games are sorted here, and the same sorted list goes to
 * the share button and to `children`, so a shared picture and the list agree. The chosen tab is
 * the only state kept here; the games, their order and the loading flag come from the parent. The
 * content isn't built until loading is over.
 */
import { type ReactNode, useMemo, useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { ViewModel } from '#/app/view_model';
import { sum } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { InfoGame } from '#/models/info_game';
import type { PlayRangeState } from '#/models/play_range_state';
import { toSimpleBoardGame } from '#/statistics/info_game';
import { PlaysCommons } from '#/statistics/plays_commons';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { Icon } from '#/ui/widgets/pictures/icon';
import { ShareImagePlayerDialog } from '#/ui/widgets/pictures/share_image_player_dialog';
import css from '#/ui/widgets/statistics/statistics_page.module.css';

type Props<Tab extends TextKey> = {
  /** Of the texts and figures. */
  color: string;
  headerColor: string;
  title: string;
  header: ReactNode;
  /** Stands above the tabs. */
  summary: ReactNode;
  infoGames: readonly InfoGame[];
  /** Of the games, in the list as in a shared picture. It is one choice for all pages. */
  order: PlayerGamesSort;
  /** How many plays are missing in all figures. */
  leftOut: number;
  shareTitle: string;
  tabs: readonly Tab[];
  menu: readonly AnimatedButtonContent[];
  /**
   * While this is true `children` isn't called at all, so a tab never has to deal with half-read
   * figures.
   */
  loading: boolean;
  /** Reads the figures of the period. */
  figures: ViewModel<object, object>;
  playRange: PlayRangeState;
  children: (tab: Tab, sortedGames: readonly InfoGame[]) => ReactNode;
};

/** The figures of a player or a place: a coloured top, and tabs that stay in sight. */
export function StatisticsPage<Tab extends TextKey>({
  color,
  headerColor,
  title,
  header,
  summary,
  infoGames,
  order,
  leftOut,
  shareTitle,
  tabs,
  menu,
  loading,
  figures,
  playRange,
  children,
}: Props<Tab>) {
  const { texts } = useApp();
  // Plays that were left out are named beside this number and not added to it: 12 counted and 3
  // left out appear as two texts with a dot between them.
  const plays = sum(infoGames.map(({ playsCount }) => playsCount));
  // Either false or a text. With nothing left out, the line below the summary isn't rendered and
  // `filter(Boolean)` drops the entry from the subtitle.
  const missing = leftOut > 0 && texts.replaceText('count_plays_no_in_stats', '0', leftOut);
  const counted = texts.replaceText('count_plays', '0', plays);
  // Choosing a tab renders this component again; the memo avoids sorting anew as long as the
  // parent passes the same array and order.
  const sorted = useMemo(() => PlaysCommons.sortInfoGames(infoGames, order), [infoGames, order]);
  // The first tab is only the initial choice, so a later change of `tabs` doesn't move the
  // selection. The cast relies on at least one tab being passed.
  const [selected, select] = useState(tabs[0] as Tab);
  return (
    <ItemPage
      color={color}
      header={
        <PageHeader
          color={headerColor}
          title={title}
          actions={
            infoGames.length > 0 && (
              <ShareButton
                infoGames={sorted}
                title={shareTitle}
                subtitle={[counted, missing].filter(Boolean).join(' · ')}
              />
            )
          }
        >
          {header}
        </PageHeader>
      }
      headerColor={headerColor}
      summary={
        <>
          {summary}
          {missing && (
            <Typography variant="small" component="p" align="center" className={css.missing}>
              {missing}
            </Typography>
          )}
        </>
      }
      tabs={tabs.map(tab => [tab, texts.text(tab)])}
      selected={selected}
      onSelected={select}
      menu={menu}
      playRange={playRange}
    >
      <Read viewModel={figures}>
        <Loaded isLoaded={!loading}>{!loading && children(selected, sorted)}</Loaded>
      </Read>
    </ItemPage>
  );
}

/**
 * Calls the hook for the view model but ignores its result, as the figures reach the content
 * through the props of the page. Because this is a component of its own, an update inside the hook
 * renders from here and not the whole frame.
 */
function Read({
  viewModel,
  children,
}: {
  viewModel: ViewModel<object, object>;
  children: ReactNode;
}) {
  useViewModel(viewModel);
  return children;
}

type ShareProps = { infoGames: readonly InfoGame[]; title: string; subtitle: string };

function ShareButton({ infoGames, title, subtitle }: ShareProps) {
  const { navigator, texts } = useApp();
  const share = () =>
    navigator.push(ShareImagePlayerDialog, {
      covers: toSimpleBoardGame(infoGames),
      infoGames,
      title,
      subtitle,
    });
  return (
    <IconButton color="inherit" aria-label={texts.text('share')} onClick={share}>
      <Icon name="share" />
    </IconButton>
  );
}
