/*
 * Chooses the goal inputs by the type of the challenge and passes what is entered to the view
 * model. Types with a numeric goal get one or two number fields; the others get a text, with
 * weekdays to tap for RECORD_PLAYS_DAYS. The form holds numbers only, so each number field keeps
 * the text being typed in its own state until it loses focus.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import * as types from '#/extensions/challenge_type';
import { ChallengeState } from '#/models/challenge_state';
import css from '#/ui/challenges/goal_fields.module.css';
import type { ChallengesNewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { Weekdays } from '#/ui/challenges/weekdays';
import { Stack } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';

/** The fields that the type of the challenge needs for its goal. */
export function GoalFields({ form, ...model }: ChallengesNewModel) {
  const texts = useTexts();
  const { gamesChallengeCount, playsChallengeCount, reachScore } = form;
  switch (form.challengeType) {
    case 'GAMES_X_TIMES':
      return (
        <div className={css.fields}>
          <NumberField
            label={texts.text('games')}
            value={gamesChallengeCount}
            onChanged={model.onGamesCount}
          />
          <NumberField
            label={texts.text('plays_of_each')}
            value={playsChallengeCount}
            onChanged={model.onPlaysCount}
          />
        </div>
      );
    // Uses the same count and callback as the plays field of GAMES_X_TIMES.
    case 'RECORD_PLAYS':
      return (
        <NumberField
          label={texts.text('plays')}
          value={playsChallengeCount}
          onChanged={model.onPlaysCount}
        />
      );
    case 'REACH_SCORE':
      return (
        <NumberField
          label={texts.text('score')}
          value={reachScore}
          onChanged={model.onReachScore}
        />
      );
    // There is nothing to enter for this type, so its goal appears as a text made from the form.
    case 'NEXT_H_INDEX':
      return (
        <Typography variant="big" component="p" align="center">
          {ChallengeState.subTitle(texts, form)}
        </Typography>
      );
    // Covers all remaining types, so a type without a case of its own still shows its description.
    default:
      return (
        <Stack spacing={2}>
          <Typography variant="normal" component="p" align="center">
            {types.description(texts, form.challengeType)}
          </Typography>
          {form.challengeType === 'RECORD_PLAYS_DAYS' && (
            <Weekdays chosen={form.recordPlaysDays} onTap={model.onWeekday} />
          )}
        </Stack>
      );
  }
}

type NumberFieldProps = {
  label: string;
  /**
   * Null shows as an empty field.
   */
  value: number | null;
  onChanged: (value: number) => void;
};

/** A field that is left empty shows again what it had. */
function NumberField({ label, value, onChanged }: NumberFieldProps) {
  // Null means that nobody is typing and the value of the form is shown. An empty string is
  // different: it is kept by the ?? operator, so the field can be cleared. If the value is 5 and
  // the user clears the field, it stays empty until blur resets this to null and 5 returns.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <LabeledField
      label={label}
      keyboard="numeric"
      value={typed ?? String(value ?? '')}
      onChanged={text => {
        const digits = onlyDigits(text);
        const number = readInteger(digits);
        // The field shows the same digits that are parsed, so the text and the reported number do
        // not drift apart.
        setTyped(digits);
        // Text that gives no number is not reported, so the form keeps its last one.
        if (number !== null) onChanged(number);
      }}
      attributes={{ onBlur: () => setTyped(null), maxLength: 6 }}
    />
  );
}
