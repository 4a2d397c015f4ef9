/*
 * Lists the challenges of the owner under one toggle button per status. The view model supplies
 * the player, the groups and the toggle; the groups that are switched on are flattened into a
 * single list that keeps their order. Without a player, or without a challenge in some group, the
 * start view takes the whole place and receives the same model. A tap on a row opens that
 * challenge.
 */
import { useApp, useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { ChallengeStatus } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';
import { ChallengeItem } from '#/ui/challenges/challenge_item';
import css from '#/ui/challenges/challenges_container.module.css';
import { ChallengesStart } from '#/ui/challenges/challenges_start';
import { openChallenge } from '#/ui/challenges/open_challenge';
import {
  ChallengesContainerViewModel,
  type ChallengesOfStatus,
} from '#/ui/challenges/viewmodels/challenges_container_view_model';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { LongList } from '#/ui/widgets/lists/long_list';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** The goals that the owner of the device has set, by how they are doing. */
export function ChallengesContainer() {
  const app = useApp();
  const model = useViewModel(ChallengesContainerViewModel);
  const { me, groups, toggle } = model;
  // Null means that the groups are not there yet. Groups that are there but hold nothing lead to
  // the start view instead.
  if (groups === null) return <Loading />;
  // This looks at hidden groups too. If it looked at the shown ones only, switching off the last
  // filter would bring up the start view and take away the buttons needed to switch one on again.
  const hasChallenges = groups.some(({ challenges }) => challenges.length > 0);
  // With three running challenges shown and two failed ones hidden, this holds the three, in the
  // order of their group. With both groups hidden it is empty and the message about hidden
  // challenges appears below the filters.
  const shown = groups.flatMap(({ challenges, isShown }) => (isShown ? challenges : []));
  return (
    <ScrollBox>
      {me && hasChallenges ? (
        <div className={css.page}>
          <Owner me={me} />
          <Filters groups={groups} onToggled={toggle} />
          {shown.length === 0 ? (
            <Message message={app.texts.text('hidden_challenges_msg')} picture={null} />
          ) : (
            <LongList items={shown} rowHeight={84} rowKey={({ id }) => id}>
              {challenge => (
                <ChallengeItem challenge={challenge} onTap={() => openChallenge(app, challenge)} />
              )}
            </LongList>
          )}
        </div>
      ) : (
        <ChallengesStart {...model} />
      )}
    </ScrollBox>
  );
}

const Owner = ({ me }: { me: PlayerState }) => (
  <div className={css.owner}>
    <PlayerAvatar player={me} size={48} />
    <Typography variant="titleGame" component="h2" noWrap>
      {noInfoIfIsEmpty(useTexts(), me.name)}
    </Typography>
  </div>
);

/**
 * The satisfies clause makes the compiler reject a status without an entry and a value that is not
 * a text key. Filters replaces the '0' in these texts with the size of the group.
 */
const counts = {
  RUNNING: 'count_in_progress',
  PENDING: 'count_pending',
  COMPLETED: 'count_completed',
  FAILED: 'count_failures',
} as const satisfies Record<ChallengeStatus, TextKey>;

type FiltersProps = {
  groups: readonly ChallengesOfStatus[];
  onToggled: (group: ChallengesOfStatus) => void;
};

/** The numbers on the buttons include the challenges that a filter hides. */
function Filters({ groups, onToggled }: FiltersProps) {
  const texts = useTexts();
  return (
    <div role="group" aria-label={texts.text('filter')} className={css.filters}>
      {groups.map(group => (
        <ActionButtonDialog
          key={group.status}
          filters
          small
          selected={group.isShown}
          text={texts.replaceText(counts[group.status], '0', group.challenges.length)}
          onPressed={() => onToggled(group)}
        />
      ))}
    </div>
  );
}
