/*
 * Shows BGG's hotness list as a section, with a share button as its action. View and action read
 * the same stored answer through the view model, and loading is left to the view.
 */
import { useMemo } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { toSimpleBoardGame } from '#/extensions/list';
import { Answer } from '#/store/explore';
import { BoardGames } from '#/ui/explore/board_games';
import { ShareGames } from '#/ui/explore/share_games';
import { HotnessContainerViewModel } from '#/ui/explore/viewmodels/hotness_container_view_model';
import type { Section } from '#/ui/main/sections';
import { Loaded } from '#/ui/widgets/frames/loaded';

function HotnessContainer() {
  const texts = useTexts();
  const { hotness, loadHotness } = useViewModel(HotnessContainerViewModel);
  // The rows need an expansion flag, so it is set to false here. The copies are memoised to keep
  // the same list between renders until the answer changes.
  const games = useMemo(
    () => (hotness?.items ?? []).map(game => ({ ...game, isExpansion: false })),
    [hotness],
  );
  // A missing answer is not loaded, while an old one is loaded and flagged as old, so the two
  // cases stay apart.
  return (
    <Loaded
      isLoaded={hotness !== null}
      isOld={hotness !== null && Answer.isOld(hotness)}
      load={loadHotness}
    >
      <BoardGames games={games} count={texts.replaceText('count_games', '0', games.length)} />
    </Loaded>
  );
}

function HotnessActions() {
  const texts = useTexts();
  const { hotness } = useViewModel(HotnessContainerViewModel);
  // Before the answer arrives the covers are empty, and ShareGames then draws nothing.
  return (
    <ShareGames covers={toSimpleBoardGame(hotness?.items ?? [])} title={texts.text('hotness')} />
  );
}

export const HotnessSection: Section = { View: HotnessContainer, Actions: HotnessActions };
