/*
 * Lists the user's custom fields under one tab for each kind of thing, and lets them be added,
 * opened, copied, moved and deleted. The store holds both the fields and the shown kind, so the
 * tabs, the add menu and the copy command switch tabs through the same show operation. Tapping a
 * row or a menu entry leads to the same form route, with either a field or an entity as its
 * argument.
 */
import { clsx } from 'clsx';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getText } from '#/extensions/custom_field_types';
import type { CustomFieldState } from '#/models/custom_field_state';
import { getIconData } from '#/res/res_icons';
import { ResSvg } from '#/res/res_svg';
import css from '#/ui/custom_fields/custom_fields_screen.module.css';
import { entityTexts } from '#/ui/custom_fields/entity_texts';
import { CustomFieldsContainerViewModel } from '#/ui/custom_fields/viewmodels/custom_fields_container_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import {
  type AnimatedButtonContent,
  AnimatedFloatingActionButton,
} from '#/ui/widgets/frames/animated_floating_action_button';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { Screen } from '#/ui/widgets/frames/screen';
import { TabBar } from '#/ui/widgets/frames/tab_bar';
import { SortableList } from '#/ui/widgets/lists/sortable_list';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The fields of the user's own, in the order in which they stand on pages. */
export function CustomFieldsScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(CustomFieldsContainerViewModel);
  const { customFields, shownEntity, show } = model;
  // While the fields are still null this is an empty list, so the callbacks below need no check of
  // their own.
  const shown = (customFields ?? []).filter(({ entity }) => entity === shownEntity);
  // The sortable list knows its rows by string ids, so the numeric id is turned into a string for
  // the comparison.
  const fieldOf = (id: string) => shown.find(field => String(field.id) === id);

  const copy = async (field: CustomFieldState) => {
    // The dialog answers with a position in entityTexts, since its items are built from that array
    // in the same order.
    const position = await navigator.push(SelectListDialog, {
      title: `${texts.text('copy')}: ${field.name}`,
      items: entityTexts.map(({ name }) => texts.text(name)),
    });
    // Compared with null, because position 0 is a real choice, the fields of games. A closed
    // dialog gives false here and ends the copy.
    const target = position !== null && entityTexts[position]?.entity;
    if (!target) return;
    await model.duplicateField(field, target);
    // Switches to the tab of the copy after the save is done, so the user ends up where the copy
    // stands.
    show(target);
  };
  const remove = async (field: CustomFieldState) => {
    // The field's name goes into the question; without a yes nothing is touched.
    if (await askToDelete(app, 'delete_custom_field', 'delete_custom_field_msg', field.name)) {
      await model.deleteField(field);
    }
  };
  const move = (moved: string, target: string) => {
    // Both ids are looked up among the shown fields, so a move stays within one kind. An id that
    // is no longer there makes the move do nothing.
    const [from, to] = [fieldOf(moved), fieldOf(target)];
    if (from && to) void model.moveField(from, to);
  };

  const menu = entityTexts.map(
    ({ entity, add, icon }): AnimatedButtonContent => ({
      label: texts.text(add),
      icon,
      onPressed: () => {
        // The tab is switched before the form opens, so that coming back shows the kind to which
        // the new field belongs.
        show(entity);
        void navigator.push('/custom-fields-new', entity);
      },
    }),
  );
  // Null fields mean that they are still being read, an empty list that the user has none of any
  // kind. The tabs appear from the first field on, and a tab without fields then has a message of
  // its own.
  return (
    <div className={clsx('roomForButton', css.page)}>
      <Screen title={texts.text('custom_fields')}>
        {customFields === null && <Loading />}
        {customFields?.length === 0 && (
          <Message message={texts.text('custom_fields_empty')} picture={ResSvg.customFields} />
        )}
        {Boolean(customFields?.length) && (
          <TabBar
            tabs={entityTexts.map(({ entity, name }) => [entity, texts.text(name)])}
            selected={shownEntity}
            onSelected={show}
          >
            {shown.length === 0 && <Message message={texts.text('empty_message')} />}
            <SortableList
              items={shown.map(field => ({
                id: String(field.id),
                icon: <Icon name={getIconData(field.icon)} size={30} />,
                title: field.name,
                subtitle: [
                  getText(texts, field.fieldType),
                  ...field.selectedGames.map(({ name }) => name),
                ].join(' · '),
                // Passing the field itself opens the form for editing, where the add menu passes
                // the entity and gets an empty form.
                onTap: () => void navigator.push('/custom-fields-new', field),
                action: (
                  <CustomPopupMenu
                    label={texts.withValue('more_options', field.name)}
                    items={[
                      { title: texts.text('copy'), run: () => void copy(field) },
                      { title: texts.text('delete'), run: () => void remove(field) },
                    ]}
                  />
                ),
              }))}
              onMoved={move}
            />
          </TabBar>
        )}
        <AnimatedFloatingActionButton items={menu} />
      </Screen>
    </div>
  );
}

CustomFieldsScreen.reads = CustomFieldsContainerViewModel.reads;
