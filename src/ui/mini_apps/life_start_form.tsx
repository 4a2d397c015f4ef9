import { Slider } from '@mui/material';
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { LifeStart } from '#/ui/mini_apps/viewmodels/life_points_view_model';
import { Box } from '#/ui/widgets/elements/box';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { showLifeSecondary: boolean; onDone: (start: LifeStart) => void };

/** With how many points everybody starts. */
export function LifeStartForm({ showLifeSecondary, onDone }: Props) {
  const { texts } = useApp();
  const [start, setStart] = useState<LifeStart>({ showLifeSecondary, main: 50, secondary: 50 });
  const change = (changes: Partial<LifeStart>) => setStart({ ...start, ...changes });
  return (
    <>
      <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        <Box sx={{ maxWidth: 600, mx: 'auto', p: 2, display: 'grid', gap: 2 }}>
          <Typography variant="normal">{texts.text('life_points_configure_msg')}</Typography>
          <CheckboxLabel
            label={texts.text('use_second_life_dial')}
            value={start.showLifeSecondary}
            onChanged={value => change({ showLifeSecondary: value })}
          />
          <Typography variant="dashboardTitle" component="h2" sx={{ m: 0 }}>
            {texts.text('default_life_msg')}
          </Typography>
          <Life text="main_life" value={start.main} onChanged={main => change({ main })} />
          {start.showLifeSecondary && (
            <Life
              text="secondary_life"
              value={start.secondary}
              onChanged={secondary => change({ secondary })}
            />
          )}
        </Box>
      </Box>
      <Box sx={{ display: 'grid', p: 2 }}>
        <Button variant="contained" size="large" onClick={() => onDone(start)}>
          {texts.text('continue')}
        </Button>
      </Box>
    </>
  );
}

type LifeProps = { text: TextKey; value: number; onChanged: (value: number) => void };

/** The usual numbers are slid to, all others typed. */
function Life({ text, value, onChanged }: LifeProps) {
  const { navigator, texts } = useApp();
  const label = texts.text(text);
  const edit = async () => {
    const number = await navigator.push(EditNumberDialog, { label, value });
    if (number !== null) onChanged(number);
  };
  return (
    <div>
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1 }}>
        <Typography variant="normal" component="span" sx={{ flex: 1 }}>
          {label}
        </Typography>
        <Typography variant="extrabig" component="span">
          {value}
        </Typography>
        <IconButton color="inherit" aria-label={texts.withValue('edit', label)} onClick={edit}>
          <Icon name="edit" />
        </IconButton>
      </Box>
      <Box sx={{ px: 1.5 }}>
        <Slider
          aria-label={label}
          value={Math.min(100, value)}
          max={100}
          onChange={(_, number) => onChanged(number as number)}
        />
      </Box>
    </div>
  );
}
