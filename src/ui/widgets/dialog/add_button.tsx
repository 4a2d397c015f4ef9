import { useTexts } from '#/app/app';
import { offers } from '#/ui/widgets/dialog/offer_to_add';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The button in the bar of a sheet that adds a new item to its list. */
export const AddButton = ({ of, onAdd }: { of: keyof typeof offers; onAdd: () => void }) => (
  <IconButton color="inherit" aria-label={useTexts().text(offers[of].add)} onClick={onAdd}>
    <Icon name={offers[of].addIcon} />
  </IconButton>
);
