import { Box } from '@mui/material';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { ItemsDashboardViewModel } from '#/ui/dashboard/viewmodels/items_dashboard_view_model';
import { CheckboxLabel } from '#/ui/widgets/check_box_label';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';

const items = [
  ['totalGames', 'all_games'],
  ['own', 'own'],
  ['prevowned', 'prevowned'],
  ['fortrade', 'fortrade'],
  ['want', 'want'],
  ['wanttoplay', 'wanttoplay'],
  ['wanttobuy', 'wanttobuy'],
  ['preordered', 'preordered'],
  ['wishlist', 'wishlist'],
] as const;

/** Chooses what the dashboard counts. Every tick applies at once. */
export function ItemsDashboardDialog() {
  const texts = useTexts();
  const { items: shown, show } = useViewModel(ItemsDashboardViewModel);
  return (
    <ScaffoldDialog
      badge={<Icon name="edit" size={56} />}
      title={texts.text('game_collection')}
      actions={[{ text: 'ok' }]}
    >
      <Box sx={{ display: 'grid', gridAutoRows: 'minmax(48px, auto)' }}>
        {items.map(([item, label]) => (
          <CheckboxLabel
            key={item}
            label={texts.text(label)}
            value={shown[item]}
            onChanged={value => show(item, value)}
          />
        ))}
      </Box>
    </ScaffoldDialog>
  );
}
