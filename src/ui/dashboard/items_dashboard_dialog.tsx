/*
 * Lists every SearchGameType as a checkbox, ticked when `shown` of the view model includes it. A
 * change goes straight to `show` with the type and its new value, so there is no draft here to
 * save or to throw away.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { SearchGameType } from '#/models/enumerations';
import { searchGameTypes } from '#/store/search_game_types';
import css from '#/ui/dashboard/items_dashboard_dialog.module.css';
import { ItemsDashboardViewModel } from '#/ui/dashboard/viewmodels/items_dashboard_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Chooses what the dashboard counts. Every tick applies at once. */
export function ItemsDashboardDialog() {
  const texts = useTexts();
  const { shown, show } = useViewModel(ItemsDashboardViewModel);
  // The 'ok' has no work of its own to run, because each tick has already been passed on by then.
  return (
    <ScaffoldDialog
      badge={<Icon name="edit" size={56} />}
      title={texts.text('game_collection')}
      actions={[{ text: 'ok' }]}
    >
      <div className={css.choices}>
        {SearchGameType.map(type => (
          <CheckboxLabel
            key={type}
            label={texts.text(searchGameTypes[type].text)}
            value={shown.includes(type)}
            onChanged={value => show(type, value)}
          />
        ))}
      </div>
    </ScaffoldDialog>
  );
}
