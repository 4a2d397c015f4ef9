/*
 * Lists the players of a received play, each with a picture, a name and a label for known or new.
 * The list holds no state of its own: a tap opens PlayersDialog, the choice goes to onChangePlayer
 * with the position of the row, and the result comes back as new selectedPlayers.
 */
import { useApp, useTexts } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useTheme } from '#/app/theme';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import type { InfoPlayerSharePlay } from '#/models/qr_code';
import { amber, grey, red } from '#/res/hues';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/share_play/received_players.module.css';
import type { SharePlayModel } from '#/ui/share_play/viewmodels/share_play_container_view_model';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import { PlayersDialog } from '#/ui/widgets/players/players_dialog';
import { Label } from '#/ui/widgets/texts/label';

type Props = Pick<SharePlayModel, 'selectedPlayers' | 'onChangePlayer'>;

/** The players of a received play; new ones are marked. A tap chooses a known player instead. */
export function ReceivedPlayers({ selectedPlayers, onChangePlayer }: Props) {
  const app = useApp();
  const { navigator, texts } = app;
  const choose = async (position: number) => {
    const player = await navigator.push(PlayersDialog);
    // Closing the dialog without a choice changes nothing. If onChangePlayer returns false, the
    // choice was refused, and the user gets an error message.
    if (player && !onChangePlayer(position, player)) {
      showSnackbar(app, texts.text('user_exist'), { error: true });
    }
  };
  // The position serves as key because received names may be empty or repeated, and a row keeps
  // its place when its player is changed.
  return selectedPlayers.map((each, position) => (
    <PlayerItem key={position} {...each} onTap={() => choose(position)} />
  ));
}

/**
 * A row without a player is a new one: its name and initials come from the received data, and its
 * label is red.
 */
function PlayerItem({ qrPlayer, player, onTap }: InfoPlayerSharePlay & { onTap: () => void }) {
  const texts = useTexts();
  const known = useTheme().dark ? grey[700] : grey[300];
  const name = player ? PlayerState.getName(texts, player) : qrPlayer.name;
  // Winner and score are those of the received play, even when a known player is chosen for the
  // row. A score of 0 is shown, because it is null that hides the line.
  return (
    <ButtonBase onClick={onTap} className={css.player}>
      {player ? (
        <PlayerAvatar player={player} size={54} showMe />
      ) : (
        <TextAvatar text={qrPlayer.name} size={54} initials />
      )}
      <div className="texts">
        <div className={css.name}>
          {qrPlayer.winner && (
            <span role="img" aria-label={texts.text('winner')}>
              <Icon name={ResIcons.winner} size={22} color={amber[500]} />
            </span>
          )}
          <Typography variant="headline5" noWrap>
            {noInfoIfIsEmpty(texts, name)}
          </Typography>
        </div>
        {qrPlayer.score !== null && (
          <Typography variant="small" component="div">
            {texts.replaceText('count_score', '0', qrPlayer.score)}
          </Typography>
        )}
      </div>
      <Label color={player ? known : red[700]} padding={6}>
        {texts.text(player ? 'existing' : 'new_user')}
      </Label>
    </ButtonBase>
  );
}
