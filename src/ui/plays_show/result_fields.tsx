import { Box, ButtonBase, IconButton, Stack, Typography } from '@mui/material';
import { amber } from '@mui/material/colors';
import type { ReactNode } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { ResColors } from '#/res/res_colors';
import { type IconName, ResIcons } from '#/res/res_icons';
import { CalculatorDialog } from '#/ui/widgets/dialog/calculator_dialog';
import { LabeledField } from '#/ui/widgets/dialog/labeled_field';
import { onlyDigits, readInteger } from '#/ui/widgets/dialog/number_text';
import { Icon } from '#/ui/widgets/icon';
import { Meeple } from '#/ui/widgets/meeple';

/** A result while it is written down. */
export type ResultForm = Readonly<{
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

/** An empty field stands for no number; one that holds something else leaves the old one. */
export const readNumber = (text: string, old: number | null): number | null =>
  text === '' ? null : (readInteger(text) ?? old);

type Props = { form: ResultForm; onChanged: (form: ResultForm) => void };

/** What can be said of a player's result as well as of a team's. */
export function ResultFields({ form, onChanged }: Props) {
  const { navigator, texts } = useApp();
  const change = (changes: Partial<ResultForm>) => onChanged({ ...form, ...changes });
  const calculate = async () => {
    const result = await navigator.push(CalculatorDialog, { defaultOperator: form.score });
    if (result) change({ score: String(result.value) });
  };
  return (
    <Stack spacing={2}>
      <Box sx={{ display: 'grid', gridTemplateColumns: '1fr 1fr', gap: 1 }}>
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
      </Box>
      <NumberField
        label={texts.text('score')}
        value={form.score}
        signed
        onChanged={score => change({ score })}
        end={
          <IconButton
            color="inherit"
            aria-label={texts.text('calculator')}
            onClick={calculate}
            sx={{ mr: -1 }}
          >
            <Icon name="calculate" />
          </IconButton>
        }
      />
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

type NumberFieldProps = {
  label: string;
  value: string;
  signed?: boolean;
  onChanged: (value: string) => void;
  end?: ReactNode;
};

export function NumberField({ value, signed = false, onChanged, ...props }: NumberFieldProps) {
  const texts = useTexts();
  const isWrong = value !== '' && readInteger(value) === null;
  return (
    <div>
      <LabeledField
        keyboard="numeric"
        value={value}
        onChanged={typed => onChanged(onlyDigits(typed, signed))}
        {...props}
      />
      {isWrong && (
        <Typography variant="small" color="error" role="alert">
          {texts.text('no_number')}
        </Typography>
      )}
    </div>
  );
}

type MarkProps = {
  icon: IconName;
  text: TextKey;
  value: boolean;
  onChanged: (value: boolean) => void;
};

const Mark = ({ icon, text, value, onChanged }: MarkProps) => (
  <ButtonBase
    role="checkbox"
    aria-checked={value}
    onClick={() => onChanged(!value)}
    sx={{
      flexDirection: 'column',
      gap: 0.5,
      p: 1,
      minHeight: 72,
      borderRadius: 2,
      border: 2,
      borderColor: value ? amber[700] : 'divider',
      color: 'text.secondary',
    }}
  >
    <Icon name={icon} size={28} {...(value && { color: amber[700] })} />
    <Typography variant="normal" component="span">
      {useTexts().text(text)}
    </Typography>
  </ButtonBase>
);

type PawnColorsProps = { chosen: string; onChosen: (name: string) => void };

/** The colours that most games have; any other one can be written. */
function PawnColors({ chosen, onChosen }: PawnColorsProps) {
  const texts = useTexts();
  const current = ResColors.getMeepleColorByName(texts, chosen);
  return (
    <Box sx={{ display: 'grid', gridTemplateColumns: 'repeat(7, 1fr)', mt: 1 }}>
      {ResColors.getMeepleColors(texts).map(({ name, color }) => (
        <ButtonBase
          key={name}
          aria-label={name}
          aria-pressed={name === current?.name}
          onClick={() => onChosen(name)}
          sx={{
            height: 48,
            borderRadius: 2,
            bgcolor: name === current?.name ? 'action.selected' : 'transparent',
          }}
        >
          <Meeple size={30} color={color} outlined />
        </ButtonBase>
      ))}
    </Box>
  );
}
