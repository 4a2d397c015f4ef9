/*
 * Lays out the page of one game night from the stored night and the view model: a header with
 * avatars and status, the standings, the games and the floating menu. It reads and writes nothing
 * in the repository itself. Menu entries and the handlers for adding games and players come from
 * the screen above, while sharing and opening a game start here.
 */
import { useApp } from '#/app/app';
import { manipulateColor } from '#/extensions/color';
import { getQuantityPlays } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { MettingState } from '#/models/metting_state';
import { ResColors } from '#/res/res_colors';
import { areRanked } from '#/statistics/player_metting';
import { openGame } from '#/ui/game_show/open_game';
import type { MettingShowModel } from '#/ui/mettings/viewmodels/metting_show_container_view_model';
import { CompetitionPage, ShareButton } from '#/ui/widgets/competition/competition_page';
import { GamesTab } from '#/ui/widgets/competition/games_tab';
import { ShareStandingsDialog } from '#/ui/widgets/competition/share_standings_dialog';
import { StandingsTab } from '#/ui/widgets/competition/standings_tab';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  metting: MettingState;
  model: MettingShowModel;
  onAddGames: () => void;
  onAddPlayers: () => void;
  menu: readonly AnimatedButtonContent[];
};

/** A game night: who leads, what was played and what is on the table. */
export function MettingShowContainer({ metting, model, onAddGames, onAddPlayers, menu }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const { players, games, name } = metting;
  // Two lists are called players: the one in `metting` holds who takes part and feeds the avatars,
  // the one in the model holds the standings with positions and scores. It is renamed here to keep
  // them apart.
  const { players: standings, me } = model;
  // Plays may not be loaded yet. The empty list serves the code that counts or lists them, while
  // CompetitionPage gets the raw `model.plays` and can still tell "not loaded" from "none".
  const plays = model.plays ?? [];
  const color = ResColors.getColorMetting(metting);
  // Reached only through the share button, which is rendered once there is at least one play. The
  // text and the podium are built at the moment of the tap, from the values of the latest render.
  const share = () =>
    navigator.push(ShareStandingsDialog, {
      text: MettingState.getShareText(texts, metting, standings, plays, me),
      podium: {
        games,
        title: texts.text('active_meeting'),
        subtitle: [
          texts.replaceText('count_plays', '0', getQuantityPlays(plays)),
          texts.replaceText('count_games', '0', games.length),
        ].join(' | '),
        standings,
        isUndecided: !areRanked(standings),
      },
    });
  // In both tabs the model is spread first and the explicit props come after it, because the later
  // prop wins in JSX. With the order reversed, `plays` from the model would replace the empty list
  // and could hand StandingsTab a missing value.
  return (
    <CompetitionPage
      color={color}
      header={
        <PageHeader
          color={color}
          title={noInfoIfIsEmpty(texts, name)}
          actions={plays.length > 0 && <ShareButton onPressed={share} />}
        >
          {players.length > 0 && (
            <GroupPlayersAvatar
              players={players}
              size={48}
              style="LINE"
              overlap={0.85}
              borderColor={manipulateColor(color, 0.6)}
            />
          )}
          <Label color={manipulateColor(color, 0.6)} padding={6}>
            {texts.text(getStatus(metting))}
          </Label>
        </PageHeader>
      }
      menu={menu}
      name={name}
      subtitle={MettingState.getSubtitle(texts, metting, { addYear: true })}
      plays={model.plays}
      images={model.images}
      standings={<StandingsTab {...model} plays={plays} onAddPlayers={onAddPlayers} />}
      games={{
        count: games.length,
        content: (
          <GamesTab
            {...model}
            games={games}
            title={texts.text('active_meeting')}
            subtitle={name}
            onAddGames={onAddGames}
            onOpenGame={game => openGame(app, game)}
          />
        ),
      }}
    />
  );
}

/**
 * Finished is tested before active, so a night with both flags set reads as finished: { active:
 * true, finished: true } gives 'metting_finished_msg'. The screen uses the same precedence when it
 * picks the menu.
 */
function getStatus({ active, finished }: MettingState) {
  if (finished) return 'metting_finished_msg';
  return active ? 'metting_activate_msg' : 'metting_default_msg';
}
