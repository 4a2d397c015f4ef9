import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { EditCollection } from '#/models/edit_collection';
import { CollectionChoice } from '#/ui/widgets/games/collection_choice';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';

type Props = {
  close: Close<EditCollection>;
  collection: EditCollection;
};

/** Edits in which ways a game belongs to the user's collection. Its result is the new record. */
export function EditCollectionDialog({ close, collection }: Props) {
  const [edited, setEdited] = useState(collection);
  return (
    <EditDialog title={useTexts().text('collection')} edited={edited} save={() => close(edited)}>
      <CollectionChoice collection={edited} onChanged={setEdited} />
    </EditDialog>
  );
}
