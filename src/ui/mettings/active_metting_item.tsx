/*
 * Draws the card of the game night under way: a large tappable area with name, number of games and
 * player avatars, and beside it the buttons to log a play and to finish. It keeps no state and
 * starts no operation of its own. The data come in through the props and every tap goes out
 * through a callback, so the parent decides what a tap does.
 */
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { MettingState } from '#/models/metting_state';
import { green, red } from '#/res/hues';
import css from '#/ui/mettings/active_metting_item.module.css';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = {
  metting: MettingState;
  /**
   * While true, the create button is given the loading state. The finish button and the tap area
   * don't look at it.
   */
  isAddingPlay: boolean;
  onTap: () => void;
  onCreatePlay: () => void;
  onFinish: () => void;
};

/** The game night that is under way, with what is done there all the time. */
export function ActiveMettingItem({ metting, isAddingPlay, onTap, onCreatePlay, onFinish }: Props) {
  const texts = useTexts();
  // The action buttons are siblings of the ButtonBase, not children. Inside it, a tap on finish
  // would bubble up and run onTap too.
  return (
    <div className={css.metting}>
      <ButtonBase onClick={onTap} className={css.about}>
        <Typography variant="big" component="span" noWrap className={css.name}>
          {noInfoIfIsEmpty(texts, metting.name)}
        </Typography>
        <Typography variant="small" component="span">
          {texts.text('active_meeting')} |{' '}
          {texts.replaceText('count_games', '0', metting.games.length)}
        </Typography>
        <GroupPlayersAvatar players={metting.players} size={72} />
      </ButtonBase>
      <div className={css.actions}>
        <ActionButtonDialog
          selected
          color={green[500]}
          loading={isAddingPlay}
          text={texts.text('create_play')}
          onPressed={onCreatePlay}
        />
        <ActionButtonDialog color={red[500]} text={texts.text('finish')} onPressed={onFinish} />
      </div>
    </div>
  );
}
