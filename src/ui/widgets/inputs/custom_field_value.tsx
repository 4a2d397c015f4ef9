import type { App } from '#/app/app';
import { readOddDate } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { readChoices } from '#/models/custom_field_state';
import { getIconData } from '#/res/res_icons';
import { DayDialog } from '#/ui/widgets/calendar/day_dialog';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { EditDoubleDialog } from '#/ui/widgets/inputs/edit_double_dialog';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { readDecimal, readInteger } from '#/ui/widgets/inputs/number_text';

/** The text of the row. */
export function shownText(texts: BoardGamesLocalizations, data: CustomExtraDataState): string {
  // The format of a field with a tick is the text beside it. Lists store their choices in place of a default.
  if (data.fieldType === 'BOOLEAN' && data.format) return data.format;
  if (data.fieldType === 'LIST_VALUES' && !data.value) return texts.text('no_info');
  return CustomExtraDataState.getText(texts, data);
}

/** The new value, or null when the user leaves the old one. */
export async function askForValue(
  { navigator, texts }: Pick<App, 'navigator' | 'texts'>,
  { name, fieldType, icon, value, defaultData }: CustomExtraDataState,
): Promise<string | null> {
  const old = value ?? '';
  const emptied = old ? { emptied: '' } : {};
  switch (fieldType) {
    case 'BOOLEAN':
      return String(old !== 'true');
    case 'STRING':
      return navigator.push(EditTextDialog, {
        icon: getIconData(icon),
        defaultName: old,
        message: name,
        ...emptied,
      });
    case 'INTEGER':
      return written(
        await navigator.push(EditNumberDialog, {
          label: name,
          value: readInteger(old),
          signed: true,
          // It may be the number under a bar code.
          digits: 15,
          emptied: NaN,
        }),
      );
    case 'DOUBLE':
      return written(
        await navigator.push(EditDoubleDialog, {
          label: name,
          value: readDecimal(old),
          emptied: NaN,
        }),
      );
    case 'DATE': {
      const initialDay = readOddDate(old);
      return navigator.push(DayDialog, {
        title: name,
        ...(initialDay && { initialDay }),
        ...emptied,
      });
    }
    case 'LIST_VALUES': {
      const choices = readChoices(defaultData);
      if (choices.length === 0) {
        await navigator.push(SimpleAlertDialog, {
          icon: 'list',
          title: name,
          message: texts.text('custom_field_without_values'),
          showCancel: false,
        });
        return null;
      }
      // The last row takes the value away.
      const items = old ? [...choices, texts.text('no_info')] : choices;
      const position = await navigator.push(SelectListDialog, { title: name, items });
      return position === null ? null : (choices[position] ?? '');
    }
  }
}

/** A field that was emptied has no number, but it has changed. */
const written = (number: number | null): string | null =>
  number === null ? null : Number.isNaN(number) ? '' : String(number);
