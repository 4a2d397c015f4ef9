/*
 * Holds the contents of the three wizard steps for a custom field: its name and icon, its type and
 * format, and the games to which it is limited. The steps keep no state of their own: they draw
 * the form from the model and send changes back through its callbacks, which dispatch to the
 * store. Choices are made in dialogs pushed on the navigator, and a dialog that is closed without
 * an answer leaves the form as it was.
 */
import { useApp } from '#/app/app';
import { getText } from '#/extensions/custom_field_types';
import { CustomFieldTypes } from '#/models/enumerations';
import { getIconData } from '#/res/res_icons';
import css from '#/ui/custom_fields/steps.module.css';
import type { CustomFieldsNewModel } from '#/ui/custom_fields/viewmodels/custom_fields_new_container_view_model';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { Stack } from '#/ui/widgets/elements/box';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { ChoiceField } from '#/ui/widgets/inputs/choice_field';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { SelectIconDialog } from '#/ui/widgets/pictures/select_icon_dialog';
import { StepButton } from '#/ui/widgets/wizard/step_button';
import { StepRow } from '#/ui/widgets/wizard/step_row';

/**
 * Each step gets the whole model, the selected state together with the operations, and picks out
 * what it needs.
 */
type Props = { model: CustomFieldsNewModel };

/** The name of the field, and where it shows. */
export function InfoStep({ model }: Props) {
  const { navigator, texts } = useApp();
  // The player count is offered for plays alone. The tick for showing the value in the list of
  // players is offered for plays and players, but not for games.
  const { form, onName, onIcon, onInfoInListForPlayers } = model;
  const chooseIcon = async () => {
    const icon = await navigator.push(SelectIconDialog);
    // Without an icon from the dialog the present one stays.
    if (icon) onIcon(icon);
  };
  return (
    <Stack spacing={2}>
      <LabeledField label={texts.text('the_name')} value={form.name} onChanged={onName} />
      <Button
        variant="outlined"
        color="inherit"
        startIcon={<Icon name={getIconData(form.icon)} size={28} />}
        onClick={chooseIcon}
        className={css.icon}
      >
        {texts.text('select_icon')}
      </Button>
      {form.entity === 'PLAY' && <NumberOfPlayers model={model} />}
      {form.entity !== 'GAME' && (
        <CheckboxLabel
          label={texts.text('player_custom_field_in_list')}
          value={form.infoInListForPlayers}
          onChanged={onInfoInListForPlayers}
        />
      )}
    </Stack>
  );
}

/** Left empty, the field is for plays with any number of players. */
function NumberOfPlayers({ model: { form, onNumberOfPlayers } }: Props) {
  const { texts } = useApp();
  return (
    <LabeledField
      label={texts.text('show_with')}
      placeholder={texts.text('all')}
      keyboard="numeric"
      value={String(form.numberOfPlayers ?? '')}
      onChanged={entered => onNumberOfPlayers(readInteger(onlyDigits(entered)) || null)}
    />
  );
}

/**
 * The type of the field, and how it is shown. Once the field is stored, its type is fixed, as there are
 * values.
 */
export function TypeStep({ model }: Props) {
  const { navigator, texts } = useApp();
  const { form, onFieldType, onDefaultData, onFormat } = model;
  const chooseType = async () => {
    // The items follow the order of CustomFieldTypes, so the position that comes back is an index
    // into that array.
    const position = await navigator.push(SelectListDialog, {
      title: texts.text('custom_field_type'),
      items: CustomFieldTypes.map(type => getText(texts, type)),
    });
    // Tested against null and not for truth, as the first type has position 0 and would be lost
    // otherwise.
    const type = position === null ? null : CustomFieldTypes[position];
    if (type) onFieldType(type);
  };
  // For a tick the format field carries another label and the hint on formats is left out, though
  // both cases write to the same form.format.
  const isTick = form.fieldType === 'BOOLEAN';
  // A default text is offered for texts and numbers. For LIST_VALUES the same defaultData holds
  // the joined choices, so they are edited one by one in ListValues and not as raw text.
  return (
    <Stack spacing={2}>
      {form.id === null && (
        <ChoiceField
          label={texts.text('custom_field_type')}
          value={getText(texts, form.fieldType)}
          onTap={chooseType}
        />
      )}
      {['STRING', 'INTEGER', 'DOUBLE'].includes(form.fieldType) && (
        <LabeledField
          label={texts.text('default_text')}
          value={form.defaultData}
          onChanged={onDefaultData}
        />
      )}
      {form.fieldType === 'LIST_VALUES' && <ListValues model={model} />}
      <div>
        <LabeledField
          label={texts.text(isTick ? 'custom_field_boolean_content' : 'custom_fields_format')}
          value={form.format}
          onChanged={onFormat}
        />
        {!isTick && (
          <Typography variant="small" component="p" className={css.hint}>
            {texts.text('custom_fields_format_msg')}
          </Typography>
        )}
      </div>
    </Stack>
  );
}

/**
 * Edits the choices of a list field. The values serve as React keys and as the identity by which
 * one is renamed or removed, so they have to differ from each other.
 */
function ListValues({ model: { listValues, onListValues, onAddValues, onRenameValue } }: Props) {
  const { navigator, texts } = useApp();
  // One dialog serves both uses: adding starts with an empty text, changing with the present
  // value.
  const ask = (defaultName = '') =>
    navigator.push(EditTextDialog, { icon: 'list', message: texts.text('value'), defaultName });
  const add = async () => {
    const value = await ask();
    // An empty answer is dropped like a closed dialog. One answer may hold several values, as
    // onAddValues splits it at commas.
    if (value) onAddValues(value);
  };
  const change = async (old: string) => {
    const value = await ask(old);
    // Goes through onRenameValue and not through removing and adding, because just a rename lets
    // the stored entries follow to the new name.
    if (value) onRenameValue(old, value);
  };
  return (
    <div>
      <Typography variant="headline5" component="h3" className={css.heading}>
        {texts.text('list_values')}
      </Typography>
      {listValues.map(value => (
        <div key={value} className={css.value}>
          <Button color="inherit" onClick={() => change(value)}>
            {value}
          </Button>
          <IconButton
            aria-label={texts.withValue('delete', value)}
            onClick={() => onListValues(listValues.filter(each => each !== value))}
          >
            <Icon name="delete_outlined" />
          </IconButton>
        </div>
      ))}
      <StepButton filled={listValues.length === 0} text={texts.text('add')} onPressed={add} />
    </div>
  );
}

/** Without a choice the field is there for every game. */
export function GamesStep({ model: { form, onSelectedGames } }: Props) {
  const { navigator, texts } = useApp();
  const { selectedGames } = form;
  const choose = async () => {
    // The present choice is handed over as ids, so the dialog can start from it.
    const selectedIds = selectedGames.map(({ id }) => id);
    const chosen = await navigator.push(GamesMultiSelectDialog, { selectedIds, searchInBGG: true });
    // An empty array is truthy, so taking away the last game is passed on as a change. Just a
    // missing answer is ignored.
    if (chosen) onSelectedGames(chosen);
  };
  return (
    <Stack spacing={1}>
      <Typography variant="normal" component="p">
        {texts.text('custom_field_selected_games_msg')}
      </Typography>
      <StepButton text={texts.text('select_games')} onPressed={choose} />
      {selectedGames.map(game => (
        <StepRow
          key={game.id}
          leading={<BoardGameImage game={game} size={48} />}
          title={game.name}
        />
      ))}
    </Stack>
  );
}
