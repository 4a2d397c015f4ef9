/*
 * Shows the strip of BGG users, lets the user add or remove one, and switches between games and
 * plays. The strip and the switches keep no state of their own: they read the selection from the
 * model and report taps back to it. Asking for a name is a hook of its own, so that the empty page
 * of the section can use it too.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { ExploreSection } from '#/models/explore_section';
import css from '#/ui/explore/explore_users.module.css';
import type { ExploreModel } from '#/ui/explore/viewmodels/explore_container_view_model';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';

/** Asks for the BGG name of somebody to look at. */
export function useAskForUser({ addBGGUser }: Pick<ExploreModel, 'addBGGUser'>) {
  const { navigator, texts } = useApp();
  // Hooks may run only during a render, so this function, which runs on a tap, uses the navigator
  // and texts fetched above.
  return async () => {
    const name = await navigator.push(EditTextDialog, {
      icon: 'person_add',
      message: texts.text('username_bgg'),
    });
    // A dialog that ends without a name, or with an empty one, adds nobody.
    if (name) await addBGGUser(name);
  };
}

type Props = {
  model: ExploreModel;
  /**
   * The names in the strip are checked against this whole list, and the BGG name serves as React
   * key, so it must be unique here.
   */
  sections: readonly ExploreSection[];
  /**
   * Must be one of the objects in sections, not a copy, because the strip finds it by identity.
   */
  selected: ExploreSection;
};

/** The BGG users to look at, and the choice between their games and their plays. */
export function ExploreUsers({ model, sections, selected }: Props) {
  const texts = useTexts();
  const askForUser = useAskForUser(model);
  // The tile for adding comes after the users and gets no selected prop, so it is not marked as
  // pressed and does not scroll itself into view.
  return (
    <div className={css.users}>
      <div className={css.strip}>
        {sections.map(section => (
          <User
            key={section.username}
            name={getName(section, sections)}
            selected={section === selected}
            onTap={() => model.selectSection(section)}
          >
            {section.player ? (
              <PlayerAvatar player={section.player} size={48} />
            ) : (
              <TextAvatar text={section.username} initials size={48} />
            )}
          </User>
        ))}
        <User name={texts.text('add')} onTap={askForUser}>
          <span className={css.add}>
            <Icon name="add" />
          </span>
        </User>
      </div>
      <Kind model={model} selected={selected} />
    </div>
  );
}

/** Two players of one name are told apart by their BGG names. */
function getName(
  { player, username }: ExploreSection,
  sections: readonly ExploreSection[],
): string {
  // Counts the sections whose player has this name, the section itself included, so 1 means that
  // the name is unique. If two players are called Sam, the count is 2 and both show their BGG
  // names. A section without a player shows its BGG name whatever the count.
  const isOnly = sections.filter(each => each.player?.name === player?.name).length === 1;
  return player && isOnly ? player.name : username;
}

type UserProps = { name: string; selected?: boolean; onTap: () => void; children: ReactNode };

function User({ name, selected, onTap, children }: UserProps) {
  const button = useRef<HTMLButtonElement>(null);
  // Runs after mounting and when the selection changes. With 'nearest', a button that is already
  // in full view does not move.
  useEffect(() => {
    // A new user is added at the end, which may be out of sight.
    if (selected) button.current?.scrollIntoView({ inline: 'nearest', block: 'nearest' });
  }, [selected]);
  return (
    <ButtonBase ref={button} aria-pressed={selected} onClick={onTap} className={css.user}>
      {children}
      <small className="small">{name}</small>
    </ButtonBase>
  );
}

/**
 * The two switches reflect exploreUserType, so they change when the model does and not by
 * themselves.
 */
function Kind({ model, selected }: Omit<Props, 'sections'>) {
  const app = useApp();
  const { texts } = app;
  const { exploreUserType, changeUserType, removeBGGUser } = model;
  // Removes the user only after the question was confirmed; the BGG name is both what the question
  // mentions and what the model removes by.
  const remove = async () => {
    const { username } = selected;
    if (await askToDelete(app, 'delete_user', 'delete_user_msg', username)) removeBGGUser(username);
  };
  return (
    <div className={css.kinds}>
      <ActionButtonDialog
        toggles
        text={texts.text('games')}
        selected={exploreUserType === 'GAMES'}
        onPressed={() => changeUserType('GAMES')}
      />
      <ActionButtonDialog
        toggles
        text={texts.text('plays')}
        selected={exploreUserType === 'PLAYS'}
        onPressed={() => changeUserType('PLAYS')}
      />
      {/* Players stay as long as they are in the log. */}
      {!selected.player && (
        <IconButton aria-label={texts.text('delete_user')} onClick={remove}>
          <Icon name="person_remove" />
        </IconButton>
      )}
    </div>
  );
}
