import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { LeagueState } from '#/models/league_state';
import { ResIcons } from '#/res/res_icons';
import { ItemDialog } from '#/ui/widgets/dialog/item_dialog';

type Props = {
  close: Close<LeagueState>;
  leagues: readonly LeagueState[];
};

/** Chooses one of the given leagues, which is its result; null when the user cancels. */
export function LeagueDialog({ close, leagues }: Props) {
  const texts = useTexts();
  return (
    <ItemDialog
      icon={ResIcons.league}
      title={texts.text('leagues')}
      items={leagues}
      subtitle={({ games }) => texts.replaceText('count_games', '0', games.length)}
      emptyMessage={texts.text('no_leagues_for_play_msg')}
      onSelected={close}
    />
  );
}
