/*
 * Shows one custom field as a row with icon, name and value, and lets the user change it.
 * `shownText` makes the text, `askForValue` gets a new value on a tap, and `onChanged` passes that
 * on; the row itself stores nothing. A text that is a link gets a second button, beside the main
 * one, so that opening it does not start an edit.
 */
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { getIconData } from '#/res/res_icons';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { ListItem, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/custom_field_row.module.css';
import { askForValue, shownText } from '#/ui/widgets/inputs/custom_field_value';
import row from '#/ui/widgets/inputs/info_row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  data: CustomExtraDataState;
  /** Stores the new value, which is always a text. */
  onChanged: (data: CustomExtraDataState, value: string) => void;
};

/** One of the user's own fields with its value. A tap changes the value. */
export function CustomFieldRow({ data, onChanged }: Props) {
  const app = useApp();
  const { texts } = app;
  const shown = shownText(texts, data);
  // Null marks a field that is not a tick box, which is different from false: only true and false
  // give the row its checkbox role and icon. A field without a value counts as unticked.
  const ticked = data.fieldType === 'BOOLEAN' ? data.value === 'true' : null;
  // A field without a value gets no link, whatever text the row shows for it. The test takes the
  // shown text because that is what the button opens.
  const link = data.fieldType === 'STRING' && data.value && isLink(shown);

  const change = async () => {
    const value = await askForValue(app, data);
    // Null means the user kept the old value. An empty text has to pass, since it is how a value
    // is taken away, so a plain truth test would lose it.
    if (value !== null) onChanged(data, value);
  };

  return (
    <ListItem
      component="div"
      disablePadding
      secondaryAction={
        link ? (
          <IconButton
            color="inherit"
            aria-label={texts.text('open_link')}
            onClick={() => launchUrlOrShowSnackbar(app, shown)}
          >
            <Icon name="open_in_browser" />
          </IconButton>
        ) : undefined
      }
    >
      <ListItemButton
        onClick={change}
        {...(ticked !== null && { role: 'checkbox', 'aria-checked': ticked })}
        className={row.row}
      >
        <Icon name={getIconData(data.icon)} />
        <span className={row.fact}>
          <Typography variant="nano" component="div">
            {data.name}
          </Typography>
          <Typography variant="normal" component="div" className={css.value}>
            {ticked !== null && (
              <Icon
                name={ticked ? 'check_box' : 'check_box_outline_blank'}
                {...(ticked && { color: 'var(--primary)' })}
              />
            )}
            {shown}
          </Typography>
        </span>
      </ListItemButton>
    </ListItem>
  );
}

const isLink = (text: string): boolean => /^(https?|mailto):/i.test(text) && URL.canParse(text);
