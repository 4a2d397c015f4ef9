/*
 * Shows a challenge as a list button with a progress circle, its name, its goal and a line about
 * its status. The status decides three things: the status text, the colour, and whether the name
 * gets the style of a finished challenge. The status text is exported, so that other views word it
 * alike.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeState } from '#/models/challenge_state';
import { readable } from '#/res/res_theme';
import css from '#/ui/challenges/challenge_item.module.css';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';

/** The outcome of the challenge, or the days that are left. */
export function getStatusText(texts: BoardGamesLocalizations, challenge: ChallengeState): string {
  const status = ChallengeState.getStatus(challenge);
  if (status === 'COMPLETED') return texts.text('challenge_completed');
  if (status === 'FAILED') return texts.text('challenge_failed');
  // Every status other than the two outcomes ends here, so a challenge that is still to begin gets
  // the label of days as well.
  return ChallengeState.getLabelDiffDays(texts, challenge);
}

type Props = { challenge: ChallengeState; onTap: () => void };

/** A challenge with its goal and how far it is. */
export function ChallengeItem({ challenge, onTap }: Props) {
  const texts = useTexts();
  // The status colour is adapted to the theme, since it is used for text as well as for the
  // circle.
  const color = readable(useTheme(), ChallengeState.getColorStatus(challenge));
  const status = ChallengeState.getStatus(challenge);
  const isOver = status === 'COMPLETED' || status === 'FAILED';
  const goal = ChallengeState.subTitle(texts, challenge);
  // The placeholder for an empty name is put in before the comparison with the goal below, so both
  // are compared as they would appear.
  const name = noInfoIfIsEmpty(texts, challenge.name);
  // A goal that reads the same as the name is left out, so the text does not stand there twice.
  // The name keeps its normal colour while the challenge is running and takes the status colour in
  // every other state.
  return (
    <ListItemButton onClick={onTap} className={css.challenge}>
      <CircleProgressBackground percentage={challenge.percentage} color={color} />
      <div className="texts">
        <Typography
          variant="headline5"
          component="div"
          className={clsx('twoLines', css.name, isOver && css.over)}
          style={status === 'RUNNING' ? undefined : { color }}
        >
          {name}
        </Typography>
        {goal !== name && (
          <Typography variant="normal" component="div">
            {goal}
          </Typography>
        )}
        <Typography variant="small" component="div">
          {getStatusText(texts, challenge)}
        </Typography>
      </div>
    </ListItemButton>
  );
}
