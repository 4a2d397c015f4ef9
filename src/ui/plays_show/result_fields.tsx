import { useTexts } from '#/app/app';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { ResColors } from '#/res/res_colors';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/plays_show/result_fields.module.css';
import { Stack } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { readInteger } from '#/ui/widgets/inputs/number_text';
import { Meeple } from '#/ui/widgets/players/meeple';
import { Mark, ScoreField } from '#/ui/widgets/plays/result_controls';
import type { ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';

/** A result while it is written down. */
type ResultForm = Readonly<{
  winner: boolean;
  startPlayer: boolean;
  score: string;
  color: string;
}>;

export const toForm = (result: PlayersPlaysState): ResultForm => ({
  winner: result.winner ?? false,
  startPlayer: result.startPlayer ?? false,
  score: String(result.score ?? ''),
  color: result.color ?? '',
});

/**
 * Only what the user has changed. The rest may have changed since the form opened, on another phone, and each member of
 * a team may have another colour.
 */
export const changesOf = (before: ResultForm, form: ResultForm): ResultChanges => ({
  // As long as nobody has said who won, it stays open.
  ...(form.winner !== before.winner && { winner: form.winner }),
  ...(form.startPlayer !== before.startPlayer && { startPlayer: form.startPlayer }),
  ...(form.score !== before.score && { score: readInteger(form.score) }),
  ...(form.color !== before.color && { color: form.color || null }),
});

type Props = { form: ResultForm; onChanged: (form: ResultForm) => void };

/** The fields that players and teams have in common. */
export function ResultFields({ form, onChanged }: Props) {
  const texts = useTexts();
  const change = (changes: Partial<ResultForm>) => onChanged({ ...form, ...changes });
  return (
    <Stack spacing={2}>
      <div className={css.marks}>
        <Mark
          icon={ResIcons.winner}
          text="is_winner"
          value={form.winner}
          onChanged={winner => change({ winner })}
        />
        <Mark
          icon="flag"
          text="start_player"
          value={form.startPlayer}
          onChanged={startPlayer => change({ startPlayer })}
        />
      </div>
      <ScoreField value={form.score} onChanged={score => change({ score })} />
      <div>
        <LabeledField
          label={texts.text('color_team')}
          value={form.color}
          onChanged={color => change({ color })}
        />
        <PawnColors chosen={form.color} onChosen={color => change({ color })} />
      </div>
    </Stack>
  );
}

type PawnColorsProps = { chosen: string; onChosen: (name: string) => void };

/** The colours that most games have; any other one can be written. */
function PawnColors({ chosen, onChosen }: PawnColorsProps) {
  const texts = useTexts();
  const current = ResColors.getMeepleColorByName(texts, chosen);
  return (
    <div className={css.colors}>
      {ResColors.getMeepleColors(texts).map(({ name, color }) => (
        <ButtonBase
          key={name}
          aria-label={name}
          aria-pressed={name === current?.name}
          onClick={() => onChosen(name)}
          className={css.color}
        >
          <Meeple size={30} color={color} outlined />
        </ButtonBase>
      ))}
    </div>
  );
}
