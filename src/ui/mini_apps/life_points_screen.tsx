/*
 * Leads from choosing players through setting their starting points to counting, and shows one of
 * these three at a time. Which one follows from the stored `life` and from `isStartingAnew`, the
 * only part of it that is kept here. Taps on a counter go up through the pages to the view model,
 * and the new values come back with the next `life`. Before a change that can be undone is made,
 * its reversal is handed to `remember`, which feeds the undo button.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type {
  LifePointMiniAppState,
  LifePointPlayerMiniAppState,
} from '#/models/miniapps/life_point_mini_app_state';
import { PlayerState } from '#/models/player_state';
import { Counter, type Step, StepChoice } from '#/ui/mini_apps/counter';
import css from '#/ui/mini_apps/life_points_screen.module.css';
import { LifeStartForm } from '#/ui/mini_apps/life_start_form';
import { playerColor } from '#/ui/mini_apps/player_color';
import { PlayerHeading, PlayerPager } from '#/ui/mini_apps/player_pager';
import { TableScreen, UndoButton } from '#/ui/mini_apps/table_screen';
import { useUndo } from '#/ui/mini_apps/use_undo';
import { LifePointsViewModel } from '#/ui/mini_apps/viewmodels/life_points_view_model';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

/** Counts everybody's life points, down and up. */
export function LifePointsScreen() {
  const { navigator, texts } = useApp();
  const model = useViewModel(LifePointsViewModel);
  const { life, restore } = model;
  // Kept above the pages, so the step stays the same for all players.
  const [step, setStep] = useState<Step>(1);
  const [isStartingAnew, setStartingAnew] = useState(false);
  const { remember, forget, undo } = useUndo();
  // No state at all and a state without players are treated alike: both lead to the choice of
  // players.
  const hasPlayers = life !== null && life.players.length > 0;
  // Settings opened during a count only hide it. The stored points remain until the form is done,
  // so closing it returns to the same numbers.
  const isCounting = hasPlayers && life.configured && !isStartingAnew;

  const chooseOthers = async () => {
    const isMeant = await navigator.push(SimpleAlertDialog, {
      icon: 'restart_alt',
      title: texts.text('restart'),
      message: texts.text('restart_life_msg'),
    });
    // Without a clear yes nothing is touched.
    if (!isMeant || !life) return;
    // `life` is the state of this draw, from before the change. Undoing brings back the players
    // together with their points.
    remember(() => restore(life));
    // The undo button stays hidden while `isStartingAnew` is set and nobody is being counted, so
    // without this the step just remembered couldn't be reached.
    setStartingAnew(false);
    // An empty selection leaves no players, which brings `PlayerChoice` back.
    model.onSelectPlayers([]);
  };

  return (
    <TableScreen
      title={texts.text('life_points_title')}
      actions={
        <>
          {(isCounting || (undo && !isStartingAnew)) && <UndoButton undo={undo} />}
          {hasPlayers && (
            <IconButton color="inherit" aria-label={texts.text('restart')} onClick={chooseOthers}>
              <Icon name="restart_alt" />
            </IconButton>
          )}
          {hasPlayers && life.configured && (
            <IconButton
              color="inherit"
              aria-label={texts.text(isStartingAnew ? 'close' : 'settings')}
              onClick={() => setStartingAnew(!isStartingAnew)}
            >
              <Icon name={isStartingAnew ? 'close' : 'settings'} />
            </IconButton>
          )}
        </>
      }
    >
      {!hasPlayers && <PlayerChoice {...model} />}
      {hasPlayers && !isCounting && (
        <LifeStartForm
          showLifeSecondary={life.showLifeSecondary}
          onDone={start => {
            // Starting over in the middle of a count can be undone as a whole. On the first start
            // there is no count to return to, and an undo left from the previous players is
            // dropped, as it would bring them back over the new ones.
            if (life.configured) remember(() => restore(life));
            else forget();
            // Must come after `remember`, so that the way back is known before the points are set
            // anew.
            model.onConfigure(life, start);
            setStartingAnew(false);
          }}
        />
      )}
      {isCounting && (
        <>
          <StepChoice step={step} onChanged={setStep} />
          <PlayerPager
            pages={life.players.map((entry, position) => ({
              player: entry.player,
              total: totalOf(life, entry),
              view: (
                <LifePlayerPoint
                  entry={entry}
                  colors={playerColor(position)}
                  step={step}
                  showLifeSecondary={life.showLifeSecondary}
                  onChangeMainLife={amount => {
                    // Undone by the opposite amount, not by an old value: after +5 the reversal is
                    // -5 for the same player. `position` is the index in `life.players`, which
                    // also picks the colour.
                    remember(() => model.onChangeMainLife(position, -amount));
                    model.onChangeMainLife(position, amount);
                  }}
                  onChangeSecondaryLife={amount => {
                    // Same reversal as for the main life, but on the second counter, so the two
                    // don't mix.
                    remember(() => model.onChangeSecondaryLife(position, -amount));
                    model.onChangeSecondaryLife(position, amount);
                  }}
                />
              ),
            }))}
          />
        </>
      )}
    </TableScreen>
  );
}

/**
 * The short form for the pager: 18 and 5 give "18/5", or just "18" if the second counter is not in
 * use.
 */
const totalOf = (
  { showLifeSecondary }: LifePointMiniAppState,
  { lifeHero, lifeSecondary }: LifePointPlayerMiniAppState,
) => (showLifeSecondary ? `${lifeHero}/${lifeSecondary}` : String(lifeHero));

/**
 * Built from the view model's own return types, so the whole model can be spread in and a change
 * there shows up here when compiling.
 */
type ChoiceProps = ReturnType<typeof LifePointsViewModel.select> &
  Pick<ReturnType<typeof LifePointsViewModel.operations>, 'onSelectPlayers'>;

/** In a play it is known who sits there. */
function PlayerChoice({ playPlayers, me, onSelectPlayers }: ChoiceProps) {
  const { navigator, texts } = useApp();
  const choose = async () => {
    const players = await navigator.push(PlayersMultiSelectDialog, {});
    // A cancelled dialog changes nothing. An empty selection does pass, as an empty array is
    // truthy, and leaves the choice on the screen.
    if (players) onSelectPlayers(players);
  };
  // Without players from a play there is nobody to suggest, so they are picked in the dialog.
  if (playPlayers.length === 0) {
    return (
      <Message message={texts.text('no_players_in_play')}>
        <Button variant="contained" onClick={choose}>
          {texts.text('select_players')}
        </Button>
      </Message>
    );
  }
  // Both answers take the players from the play as they are. The second is offered only if it is
  // known who `me` is.
  return (
    <Message message={texts.text('life_points_play_question')}>
      <Button variant="contained" onClick={() => onSelectPlayers(playPlayers)}>
        {texts.text('life_points_play_all_users')}
      </Button>
      {me && (
        <Button onClick={() => onSelectPlayers([me])}>
          {texts.text('life_points_play_only_me')}
        </Button>
      )}
    </Message>
  );
}

type Props = {
  entry: LifePointPlayerMiniAppState;
  /**
   * Set as the style of the whole page; its `color` is also passed on to the heading.
   */
  colors: ReturnType<typeof playerColor>;
  step: Step;
  showLifeSecondary: boolean;
  /**
   * Gets the difference, not the new value: a tap on minus with step 5 arrives as -5.
   */
  onChangeMainLife: (amount: number) => void;
  onChangeSecondaryLife: (amount: number) => void;
};

function LifePlayerPoint({
  entry: { player, lifeHero, lifeSecondary },
  colors,
  step,
  showLifeSecondary,
  onChangeMainLife,
  onChangeSecondaryLife,
}: Props) {
  const { texts } = useApp();
  // Used in the spoken labels, where two counters on one page differ only by the text after the
  // name.
  const name = noInfoIfIsEmpty(texts, PlayerState.getName(texts, player));
  // One or two entries, drawn by the same code. Each `text` is also the React key, so the texts
  // have to differ.
  const counters = [
    { text: texts.text('main_life'), value: lifeHero, onChanged: onChangeMainLife },
    ...(showLifeSecondary
      ? [
          {
            text: texts.text('secondary_life'),
            value: lifeSecondary,
            onChanged: onChangeSecondaryLife,
          },
        ]
      : []),
  ];
  return (
    <div className={css.player} style={colors}>
      <div className={css.heading}>
        <PlayerHeading player={player} color={colors.color} />
      </div>
      <div className={css.counters}>
        {counters.map(({ text, ...counter }) => (
          <div key={text}>
            <Counter {...counter} label={`${name}, ${text}`} heading={text} step={step} />
          </div>
        ))}
      </div>
    </div>
  );
}
