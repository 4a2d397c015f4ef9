import { useId, useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Choice, Choices, ChoicesHeading } from '#/ui/widgets/inputs/choices';
import { ClearableField } from '#/ui/widgets/inputs/clearable_field';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/pictures/share_image_player_dialog.module.css';
import { useDrawing } from '#/ui/widgets/pictures/use_drawing';
import {
  countGames,
  type GamesToShare,
  getNumbers,
  getStyles,
  getUsualNumber,
  type ImageShareStyle,
  type ShareImageForm,
  ShareImagePlayerViewModel,
} from '#/ui/widgets/pictures/viewmodels/share_image_player_view_model';

type Props = Partial<GamesToShare> & { title?: string; subtitle?: string };

/** Draws a picture of games as the user likes it, and shows it in the gallery, to be shared. */
export function ShareImagePlayerDialog({
  covers = [],
  infoGames = [],
  games = [],
  title = '',
  subtitle = '',
}: Props) {
  const texts = useTexts();
  const model = useViewModel(ShareImagePlayerViewModel);
  const shared = { covers, infoGames, games };
  const [drawing, startDrawing] = useDrawing();
  const [form, setForm] = useState<ShareImageForm>(() => {
    const [style = 'IMAGES_COMPLETE'] = getStyles(shared);
    return {
      style,
      maxItems: getUsualNumber(countGames(shared, style)),
      title,
      subtitle,
      caption: model.shareImageCaption,
      betterQuality: model.shareImageBetterQuality,
      padding: 10,
      showStats: true,
      dark: true,
    };
  });
  useAskBeforeLosing([form.title, form.subtitle, form.caption]);

  const draw = () => {
    model.remember(form);
    return startDrawing(() => model.draw(shared, form));
  };

  return (
    <ScaffoldDialog
      badge={<Icon name="image" size={70} />}
      title={texts.text('share_image')}
      actions={[
        ...(drawing ? [] : [{ text: 'create_image', run: draw } as const]),
        { text: 'cancel' },
      ]}
    >
      {drawing ? (
        <Loading
          text={texts.text(form.betterQuality ? 'best_quality_more_time_message' : 'drawing_image')}
        />
      ) : (
        <Form shared={shared} form={form} onChanged={change => setForm({ ...form, ...change })} />
      )}
    </ScaffoldDialog>
  );
}

type FormProps = {
  shared: GamesToShare;
  form: ShareImageForm;
  onChanged: (change: Partial<ShareImageForm>) => void;
};

const styleTexts: Readonly<Record<ImageShareStyle, TextKey>> = {
  IMAGES_COMPLETE: 'mosaic',
  IMAGES_SQUARE: 'grid',
  GRID_WITH_PLAYS: 'with_data',
  GRID_WITH_INFO: 'info',
};

/** Options that the chosen style ignores are hidden. */
function Form({ shared, form, onChanged }: FormProps) {
  const texts = useTexts();
  const { style, maxItems } = form;
  const styles = getStyles(shared);
  const count = countGames(shared, style);
  const hasCoversAlone = style === 'IMAGES_COMPLETE' || style === 'IMAGES_SQUARE';
  const chooseStyle = (chosen: ImageShareStyle) => {
    const newCount = countGames(shared, chosen);
    onChanged({
      style: chosen,
      maxItems: maxItems === count ? getUsualNumber(newCount) : Math.min(maxItems, newCount),
    });
  };
  return (
    <div className={css.form}>
      {styles.length > 1 && (
        <Choices title={texts.text('image_type')}>
          {styles.map(each => (
            <Choice
              key={each}
              text={texts.text(styleTexts[each])}
              selected={each === style}
              onPressed={() => chooseStyle(each)}
            />
          ))}
        </Choices>
      )}
      <Choices title={texts.text('number_games')}>
        {[...getNumbers(count), count].map(number => (
          <Choice
            key={number}
            text={number === count ? `${texts.text('all')} (${count})` : String(number)}
            selected={number === maxItems}
            onPressed={() => onChanged({ maxItems: number })}
          />
        ))}
      </Choices>
      <ClearableField name="title" value={form.title} onChanged={title => onChanged({ title })} />
      <ClearableField
        name="subtitle"
        value={form.subtitle}
        onChanged={subtitle => onChanged({ subtitle })}
      />
      <div>
        <ClearableField
          name="caption"
          value={form.caption}
          onChanged={caption => onChanged({ caption })}
        />
        <Typography variant="nano" component="p" className={css.hint}>
          {texts.text('image_caption')}
        </Typography>
      </div>
      {style !== 'GRID_WITH_INFO' && (
        <div>
          <YesOrNo
            title="better_image_quality"
            value={form.betterQuality}
            onChanged={betterQuality => onChanged({ betterQuality })}
          />
          {form.betterQuality && (
            <Typography variant="small" component="p" className={css.hint}>
              {texts.text('take_time')}
            </Typography>
          )}
        </div>
      )}
      {hasCoversAlone && (
        <Padding value={form.padding} onChanged={padding => onChanged({ padding })} />
      )}
      {style === 'GRID_WITH_PLAYS' && (
        <YesOrNo
          title="stats"
          value={form.showStats}
          onChanged={showStats => onChanged({ showStats })}
        />
      )}
      <YesOrNo
        title="theme"
        yes="theme_dark"
        no="theme_light"
        value={form.dark}
        onChanged={dark => onChanged({ dark })}
      />
    </div>
  );
}

type YesOrNoProps = {
  title: TextKey;
  yes?: TextKey;
  no?: TextKey;
  value: boolean;
  onChanged: (value: boolean) => void;
};

function YesOrNo({ title, yes = 'yes', no = 'no', value, onChanged }: YesOrNoProps) {
  const texts = useTexts();
  return (
    <Choices title={texts.text(title)}>
      <Choice text={texts.text(yes)} selected={value} onPressed={() => onChanged(true)} />
      <Choice text={texts.text(no)} selected={!value} onPressed={() => onChanged(false)} />
    </Choices>
  );
}

function Padding({ value, onChanged }: { value: number; onChanged: (value: number) => void }) {
  const texts = useTexts();
  const id = useId();
  return (
    <div>
      <ChoicesHeading id={id}>{texts.withValue('padding', value)}</ChoicesHeading>
      <Slider aria-labelledby={id} value={value} max={20} onChanged={onChanged} />
    </div>
  );
}
