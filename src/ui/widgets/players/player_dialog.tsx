/*
 * Lets the user fill in a draft of a player and hands it back through close; nothing here writes
 * to the store. One draft in state holds all fields, each input replaces its own part of it, and
 * the checks on the name are worked out from it at each render. A name that is taken only brings a
 * warning, while a blank one turns canSave off.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { nameToSearch, prepareToFind } from '#/extensions/find_by_name';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { ResColors } from '#/res/res_colors';
import { ResIcons } from '#/res/res_icons';
import { Stack } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { ColorChoice } from '#/ui/widgets/inputs/color_choice';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { OldNameOnBgg } from '#/ui/widgets/inputs/old_name_on_bgg';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/players/player_dialog.module.css';

type Props = {
  close: Close<Draft<PlayerState>>;
  /** Without one, a new player is made. */
  player?: PlayerState;
  /** The suggested name of a new player. */
  name?: string;
};

/**
 * Edits a player. Its result is the player as changed, for the caller to store, or null when the
 * user cancels.
 */
export function PlayerDialog({ close, player, name = '' }: Props) {
  const { store, texts } = useApp();
  // Read once, when the dialog opens, so later changes to the store don't reach this list. It
  // serves both the free colour and the check for a taken name.
  const [others] = useState(() => {
    const { players, playersOnDialog } = store.getState();
    // A list that has no players yet counts as empty. Somebody who is in both lists appears twice,
    // which makes no difference to the name check.
    const known = [players, playersOnDialog].flatMap(list => list.players ?? []);
    // Without this, a player's own unchanged name would count as taken. For a new player the id to
    // compare with is undefined, so nobody is left out.
    return known.filter(({ id }) => id !== player?.id);
  });
  // An existing player is itself the first draft, which is fine because change copies instead of
  // mutating. Later changes to the props don't reset what has been typed.
  const [edited, setEdited] = useState<Draft<PlayerState>>(
    () => player ?? newPlayer(name, ResColors.getFreeColor(others)),
  );
  // Builds on the draft of the current render, so fields that change together belong in one call:
  // of two calls in the same event, the second would undo the first.
  const change = (changes: Partial<PlayerState>) => setEdited({ ...edited, ...changes });
  // Keyboards that complete words leave a blank behind them.
  const trimmed = edited.name.trim();
  const searched = prepareToFind(trimmed);
  // Both sides are compared in their search form, not letter by letter. An empty form matches
  // nobody, so a blank field gives no warning.
  const isTaken = searched !== '' && others.some(other => nameToSearch(other) === searched);
  return (
    <EditDialog
      icon={ResIcons.players}
      {...(player ? { label: player.name } : { title: texts.text('new_player') })}
      edited={edited}
      canSave={trimmed !== ''}
      save={() =>
        close({ ...edited, name: trimmed, bggUsername: edited.bggUsername?.trim() ?? null })
      }
    >
      <Stack spacing={2}>
        <div>
          <LabeledField
            first={!player}
            label={texts.text('player_name')}
            value={edited.name}
            onChanged={value => change({ name: value })}
          />
          {/* Two people may have one name, but more often it is one of them. */}
          {isTaken && (
            <Typography variant="small" role="alert">
              {texts.text('player_name_exists')}
            </Typography>
          )}
          {player && trimmed !== player.name && <OldNameOnBgg link="playerId" id={player.id} />}
        </div>
        <LabeledField
          label={texts.text('username_bgg')}
          value={edited.bggUsername ?? ''}
          onChanged={bggUsername => change({ bggUsername })}
        />
        <ButtonBase
          role="checkbox"
          aria-checked={edited.me}
          onClick={() => change({ me: !edited.me })}
          className={css.isMe}
        >
          <Icon name={edited.me ? 'star' : 'star_outline'} />
          <Typography variant="normal">{texts.text('it_me')}</Typography>
        </ButtonBase>
        <ColorChoice color={edited.color} onChanged={color => change({ color })} />
      </Stack>
    </EditDialog>
  );
}

/**
 * The id stays null until a caller has the player stored. A countPlays of null means not counted,
 * which is not the same as 0 plays.
 */
const newPlayer = (name: string, color: string): Draft<PlayerState> => ({
  id: null,
  name,
  color,
  me: false,
  image: null,
  bggUsername: '',
  isAnonymous: false,
  isAutoma: false,
  countPlays: null,
  winner: null,
});
