/*
 * Draws one row of the list of game nights: name, facts and avatars in a tappable area, and a
 * button to activate the night. It holds no state; both taps are handed to the parent.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { MettingState } from '#/models/metting_state';
import css from '#/ui/mettings/metting_item.module.css';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

type Props = { metting: MettingState; onTap: () => void; onActivate: () => void };

/** A game night that is not under way. */
export function MettingItem({ metting, onTap, onActivate }: Props) {
  const texts = useTexts();
  // A finished night gets its own style for the name and loses the activate button. Reopening it
  // is offered in the menu of its own page instead.
  const { name, players, finished } = metting;
  // The label of the button includes the name, since a list repeats the same "activate" text on
  // row after row. The button stays outside the ButtonBase so that activating doesn't also open
  // the page.
  return (
    <div className={css.metting}>
      <ButtonBase onClick={onTap} className={css.about}>
        <div className="texts">
          <Typography
            variant="headline5"
            component="div"
            className={clsx('twoLines', finished && css.finished)}
          >
            {noInfoIfIsEmpty(texts, name)}
          </Typography>
          <Typography variant="small" component="div" className="twoLines">
            {MettingState.getFacts(texts, metting)}
          </Typography>
        </div>
        <GroupPlayersAvatar players={players} size={54} />
      </ButtonBase>
      {!finished && (
        <ActionButtonDialog
          text={texts.text('activate')}
          label={texts.withValue('activate', name)}
          onPressed={onActivate}
        />
      )}
    </div>
  );
}
