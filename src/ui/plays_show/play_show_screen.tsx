import { useSelector } from 'react-redux';
import type { AppState } from '#/store/app_state';
import { PlayShowContainer } from '#/ui/plays_show/play_show_container';
import { Screen } from '#/ui/widgets/screen';

/** The page of one logged play. */
export function PlayShowScreen() {
  const name = useSelector(({ currentPlay }: AppState) => currentPlay.play?.game.name ?? '');
  return (
    <Screen title={name}>
      <PlayShowContainer />
    </Screen>
  );
}
