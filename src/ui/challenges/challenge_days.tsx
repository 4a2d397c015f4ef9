/*
 * Draws one row for each day of a challenge, with the latest day at the top. The plays are grouped
 * by the date string of their day, and each row looks up its own group, so the cost does not grow
 * with days times plays. The count found there and whether the day was chosen decide the icon, the
 * text and the label of the row.
 */
import { useTexts } from '#/app/app';
import { getDateStringDB, getHumanDateStringLang, isToday } from '#/extensions/date_time';
import { getQuantityPlays, groupBy } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { type ChallengeDay, ChallengeState } from '#/models/challenge_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/challenges/challenge_days.module.css';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  challenge: ChallengeState;
  plays: readonly InfoPlaysPlayerRepository[];
  color: string;
};

/** The days so far, the latest first, and what was played on them. */
export function ChallengeDays({ challenge, plays, color }: Props) {
  const texts = useTexts();
  const days = ChallengeState.getListOfDays(challenge, { includeNow: true }).reverse();
  // The keys have to be in the same format as the day of a ChallengeDay; otherwise no lookup below
  // would find a play and each chosen day would look unplayed.
  const playsOf = groupBy(plays, ({ playDate }) => getDateStringDB(playDate));
  // Without any day to list, the label about the difference in days takes the place of the list.
  if (days.length === 0) {
    return <Message message={ChallengeState.getLabelDiffDays(texts, challenge)} picture={null} />;
  }
  return (
    <LongList items={days} rowHeight={60} rowKey={({ day }) => day}>
      {day => <Day {...day} count={getQuantityPlays(playsOf.get(day.day) ?? [])} color={color} />}
    </LongList>
  );
}

function getState({ day, isChosen }: ChallengeDay, count: number): readonly [IconName, TextKey] {
  // Comes first, so a day that was not chosen counts as a day off even if there were 2 plays on
  // it.
  if (!isChosen) return ['check_box_outline_blank', 'Day_off_no_have_play'];
  if (count > 0) return ['check', 'have_to_play_well_done'];
  // A chosen day without plays has failed only once it is over: today still shows the clock,
  // yesterday the cross.
  return isToday(day) ? ['schedule', 'have_to_play_today'] : ['close', 'have_to_play_failed'];
}

/**
 * Taking out count and color leaves exactly the fields of the ChallengeDay in day, ready for
 * getState. The label with the count appears on chosen days only, also when the count is 0.
 */
function Day({ count, color, ...day }: ChallengeDay & { count: number; color: string }) {
  const texts = useTexts();
  const [icon, text] = getState(day, count);
  return (
    <div className={css.day}>
      <Icon name={icon} />
      <div className="texts">
        <Typography variant="headline5" component="div" noWrap>
          {getHumanDateStringLang(texts, day.day)}
        </Typography>
        <Typography variant="small" component="div" noWrap>
          {texts.text(text)}
        </Typography>
      </div>
      {day.isChosen && (
        <Label color={color} nano>
          {texts.replaceText('count_plays', '0', count)}
        </Label>
      )}
    </div>
  );
}
