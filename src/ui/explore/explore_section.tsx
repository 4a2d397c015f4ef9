/*
 * Builds the section that looks at other BGG users: their games or their plays. The view and its
 * actions are separate components that share their state through one view model, so the share
 * button follows the user and the kind chosen in the view. The view goes from loading, to an
 * invitation to add somebody, to the page of the selected user.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { toSimpleBoardGame } from '#/extensions/list';
import css from '#/ui/explore/explore.module.css';
import { ExploreUsers, useAskForUser } from '#/ui/explore/explore_users';
import { ShareGames } from '#/ui/explore/share_games';
import { UserCollection } from '#/ui/explore/user_collection';
import { UserPlays } from '#/ui/explore/user_plays';
import { ExploreContainerViewModel } from '#/ui/explore/viewmodels/explore_container_view_model';
import type { Section } from '#/ui/main/sections';
import { Button } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';

function ExploreContainer() {
  const texts = useTexts();
  const model = useViewModel(ExploreContainerViewModel);
  const { sections, selectedSection, exploreUserType } = model;
  // Called before the early returns, as React needs the same hooks on each render.
  const askForUser = useAskForUser(model);
  // Missing sections mean that they are still loading. This must be tested first, or the
  // invitation to add a user could show before it is known whether there are some.
  if (!sections) return <Loading />;
  if (!selectedSection) {
    return (
      <Message message={texts.text('explore_empty_msg')} picture="people">
        <Button variant="contained" onClick={askForUser}>
          {texts.text('add')}
        </Button>
      </Message>
    );
  }
  // The name is also the key of the list below, so choosing another user mounts a new list instead
  // of keeping the state of the former one.
  const { username } = selectedSection;
  return (
    <div className={css.page}>
      <ExploreUsers model={model} sections={sections} selected={selectedSection} />
      <div className={css.list}>
        {exploreUserType === 'GAMES' ? (
          <UserCollection key={username} username={username} model={model} />
        ) : (
          <UserPlays key={username} username={username} model={model} />
        )}
      </div>
    </div>
  );
}

function ExploreActions() {
  const { selectedSection, exploreUserType, userCollection } =
    useViewModel(ExploreContainerViewModel);
  // The picture is made of games, so there is nothing to share while plays are shown.
  if (exploreUserType === 'PLAYS') return null;
  // The title is the player's name, else the BGG name, else empty. A collection that has not
  // arrived counts as an empty list, for which ShareGames draws no button.
  return (
    <ShareGames
      covers={toSimpleBoardGame(userCollection?.items ?? [])}
      title={selectedSection?.player?.name ?? selectedSection?.username ?? ''}
    />
  );
}

export const ExploreSection: Section = { View: ExploreContainer, Actions: ExploreActions };
