/*
 * Shows who owns the device, with their owned games, plays and BGG username, and opens that player
 * on a tap. As long as the view model has no `me`, WhoAreYou takes the place and may offer a
 * dialog of players. The choice goes to `selectMePlayer`; once the view model has a `me`, the
 * profile is drawn instead.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { useReading } from '#/app/use_reading';
import { useViewModel } from '#/app/use_view_model';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/dashboard/player_profile_space.module.css';
import {
  hasToAskForMe,
  PlayerProfileViewModel,
} from '#/ui/dashboard/viewmodels/player_profile_view_model';
import { openPlayer } from '#/ui/player_show/open_player';
import { PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { Meeple } from '#/ui/widgets/players/meeple';

/** The owner of the device, or a button to choose them. */
export function PlayerProfileSpace() {
  // Kept whole and not only taken apart, because `openPlayer` needs the app itself.
  const app = useApp();
  const { texts } = app;
  const { me, bggUsername, countOwnedGames, selectMePlayer } = useViewModel(PlayerProfileViewModel);
  if (me) {
    // A player without `countPlays` is shown with 0 plays. The fact with the username is left out
    // when there is none, so the row holds two or three facts.
    return (
      <ButtonBase onClick={() => openPlayer(app, me)} className={css.profile}>
        <PlayerAvatar player={me} size={64} />
        <div className={css.texts}>
          <Typography variant="extrabig" component="div" noWrap>
            {PlayerState.getName(texts, me)}
          </Typography>
          <div className={css.facts}>
            <Fact icon={<Icon name={ResIcons.games} size={16} />}>
              {texts.withValue('own', countOwnedGames)}
            </Fact>
            <Fact icon={<Icon name={ResIcons.plays} size={16} />}>
              {texts.replaceText('count_plays', '0', me.countPlays ?? 0)}
            </Fact>
            {bggUsername && <Fact icon={<Meeple size={14} />}>{bggUsername}</Fact>}
          </div>
        </div>
      </ButtonBase>
    );
  }
  return <WhoAreYou hasAccount={bggUsername !== null} onSelected={selectMePlayer} />;
}

function WhoAreYou({
  hasAccount,
  onSelected,
}: {
  hasAccount: boolean;
  /**
   * The result is of no interest, so a promise of anything will do. It is awaited so that `choose`
   * ends only when the choice has been dealt with.
   */
  onSelected: (player: PlayerState) => Promise<unknown>;
}) {
  const { navigator, texts } = useApp();
  // Until the reading has an answer, `!hasAccount` stands in for it: without an account the button
  // is drawn at once, with one nothing is. Afterwards the answer decides alone, even a false one,
  // since `??` passes over just null and undefined.
  const [isToAsk] = useReading(['Player', 'BggNote'], hasToAskForMe);
  // Without an account, no import can tell which player is the owner. The button must be there from the first
  // moment: it would push down the page under the user's thumb.
  if (!(isToAsk ?? !hasAccount)) return null;
  // When the dialog gives no player, nothing is passed on and the button stays.
  const choose = async () => {
    const player = await navigator.push(PlayersDialog);
    if (player) await onSelected(player);
  };
  return (
    <ButtonBase onClick={choose} className={css.profile}>
      <div className={css.nobody}>
        <Icon name="account_circle" size={40} />
      </div>
      <div className={css.texts}>
        <div className="extrabig">{texts.text('welcome_back')}</div>
        <div className="small">{texts.text('select_me_player')}</div>
      </div>
    </ButtonBase>
  );
}

const Fact = ({ icon, children }: { icon: ReactNode; children: ReactNode }) => (
  <div className={clsx('small', css.fact)}>
    {icon}
    <span>{children}</span>
  </div>
);
