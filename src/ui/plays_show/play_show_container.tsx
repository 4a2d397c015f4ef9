/*
 * Builds the page of a play: header, summary, tabs and one main button whose meaning depends on
 * how far the result has come. The parent supplies the play, the model and the menu; the selected
 * tab is the page's own state. Changes to the result, whether from the main button or from the
 * players tab, go through the one changeResults of useReactions, which also supplies the fireworks
 * drawn over the page.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { ResIcons } from '#/res/res_icons';
import { getStandingsBySeat, isWinnerUnknown, type Standing } from '#/statistics/standings';
import { openGame } from '#/ui/game_show/open_game';
import { ExpansionsTab } from '#/ui/plays_show/expansions_tab';
import { HeaderActions } from '#/ui/plays_show/header_actions';
import { DateRow, MoreInfoTab } from '#/ui/plays_show/more_info_tab';
import { Photos } from '#/ui/plays_show/photos';
import css from '#/ui/plays_show/play_show_container.module.css';
import { PlayersTab } from '#/ui/plays_show/players_tab';
import { QrTab } from '#/ui/plays_show/qr_tab';
import { ScoresSheet } from '#/ui/plays_show/scores_sheet';
import { ShareImagePlayDialog } from '#/ui/plays_show/share_image_play_dialog';
import { useReactions } from '#/ui/plays_show/use_reactions';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { WinnersSheet } from '#/ui/plays_show/winners_sheet';
import { Fireworks } from '#/ui/widgets/decoration/fireworks';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import type { MainAction } from '#/ui/widgets/frames/main_action_bar';
import { GameHeader, getHeaderColor } from '#/ui/widgets/games/game_header';
import { StatsScreen } from '#/ui/widgets/statistics/stats_screen';
import { PlayStatsViewModel } from '#/ui/widgets/statistics/viewmodels/game_stats_view_model';
import { Notes } from '#/ui/widgets/texts/notes';

/**
 * The order here is the order on the screen. Each entry serves both as the key of its title and as
 * the value of the selected state, so a new one also needs its own branch among the children of
 * ItemPage.
 */
const tabs = [
  'players',
  'more_info',
  'expansions',
  'stats',
  'notes',
  'qr_code',
] as const satisfies readonly TextKey[];

type Props = {
  play: PlayState;
  model: PlayShowModel;
  /**
   * The menu entries and onSelectPlayers are made by the parent; the page only places them.
   */
  menu: readonly AnimatedButtonContent[];
  onSelectPlayers: () => void;
};

/** All that is known of a play, below the cover of its game. */
export function PlayShowContainer({ play, model, menu, onSelectPlayers }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const theme = useTheme();
  const [selected, select] = useState<(typeof tabs)[number]>('players');
  // One instance for the whole page: it is handed down to the players tab, so that a change made
  // there can set off the fireworks rendered here.
  const { changeResults, fireworks } = useReactions(model, play.game);
  const load = useEffectEvent(model.onLoad);
  // The empty list makes this run when the page is mounted, not each time the model changes. The
  // effect event lets it call onLoad without naming it as a dependency.
  useEffect(() => void load(), []);
  const color = GameState.getMutedColorByTheme(play.game, theme);
  // The sheet gets the key of the standing to begin with, or null when no particular one is meant,
  // as when all scores are already there.
  const enterScores = (first: Standing | undefined) =>
    void changeResults(() => navigator.push(ScoresSheet, { first: first?.key ?? null }));
  const openItsGame = () => openGame(app, play.game);

  /** The next thing that the play needs. Once it has a result, that can still be corrected. */
  const getMainAction = (): MainAction => {
    // The cases are tried in order: no players yet, then an open question about the winner, then
    // the scores. By seat, so that the search for a missing score below follows the seats and not
    // the ranking.
    const standings = getStandingsBySeat(play);
    if (standings.length === 0) {
      return { label: texts.text('select_players'), icon: 'groups', onPressed: onSelectPlayers };
    }
    // The question was left without an answer, or the scores come from elsewhere.
    if (isWinnerUnknown(play)) {
      return {
        label: texts.text('who_won'),
        icon: ResIcons.winner,
        // The sheet is opened inside changeResults, so what is answered there counts as a change
        // of the result.
        onPressed: () => changeResults(() => navigator.push(WinnersSheet)),
      };
    }
    // The first one without a score, if there is one. Zero is a score: with 12, 0 and null the
    // third is next and the label asks to enter scores; with 12, 0 and 7 nobody is next and the
    // label offers to change them.
    const next = standings.find(({ result }) => result.score === null);
    return {
      label: texts.text(next ? 'enter_scores' : 'change_scores'),
      icon: 'dialpad',
      isDone: !next || standings.some(({ result }) => result.winner),
      // When nobody is next this passes undefined, which enterScores turns into null. The action
      // stays usable even when isDone is true, for example when a winner is marked but one score
      // is still missing.
      onPressed: () => enterScores(next),
    };
  };

  // Only the selected tab is mounted, so whatever a tab keeps in its own state is lost when
  // another one is chosen. The fireworks stand beside ItemPage and not in a tab, so changing tabs
  // does not remove them.
  return (
    <>
      <ItemPage
        color={color}
        header={
          <GameHeader
            game={play.game}
            onTap={openItsGame}
            actions={
              <HeaderActions
                rulesChat={model.noShowAIApps ? null : model.rulesChat}
                onAddImage={model.onAddImage}
                onShare={() => navigator.push(ShareImagePlayDialog, { play, photos: model.images })}
              />
            }
          />
        }
        headerColor={getHeaderColor(play.game, theme)}
        summary={
          <>
            <Typography variant="titleGame" component="h1" className={css.title}>
              <ButtonBase onClick={openItsGame}>
                {noInfoIfIsEmpty(texts, play.game.name)}
              </ButtonBase>
            </Typography>
            <List disablePadding>
              <DateRow play={play} model={model} />
            </List>
            <Photos images={model.images} onOpenImage={model.onOpenImage} />
          </>
        }
        tabs={tabs.map(tab => [tab, texts.text(tab)])}
        selected={selected}
        onSelected={select}
        menu={menu}
        mainAction={getMainAction()}
      >
        {selected === 'players' && (
          <PlayersTab
            play={play}
            model={model}
            changeResults={changeResults}
            enterScores={enterScores}
          />
        )}
        {selected === 'more_info' && <MoreInfoTab play={play} model={model} />}
        {selected === 'stats' && <StatsScreen viewModel={PlayStatsViewModel} color={color} />}
        {selected === 'expansions' && <ExpansionsTab play={play} model={model} />}
        {selected === 'notes' && (
          <Notes
            of={{ kind: 'begunPlayNotes', id: play.id }}
            text={play.notes}
            game={play.game}
            invitation="add_notes_play"
            onSave={model.onChangeNotes}
          />
        )}
        {selected === 'qr_code' && <QrTab play={play} />}
      </ItemPage>
      {fireworks && <Fireworks color={fireworks} />}
    </>
  );
}
