/*
 * Edits the collection flags of a game on a copy held in state, and hands that copy over only when
 * the user saves. The list of statuses drives both the checkboxes and the fields they write, while
 * the priority list appears only as long as the wishlist box is ticked.
 */
import { Box } from '@mui/material';
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { EditCollection } from '#/models/edit_collection';
import { CheckboxLabel } from '#/ui/widgets/check_box_label';
import { EditDialog } from '#/ui/widgets/dialog/edit_dialog';
import { fieldStyle } from '#/ui/widgets/dialog/value_field';

/**
 * Each entry is both the field in the record and the key of its label; the satisfies clause checks
 * that it exists as both.
 */
const statuses = [
  'own',
  'prevowned',
  'fortrade',
  'want',
  'wanttoplay',
  'wanttobuy',
  'preordered',
  'wishlist',
] as const satisfies readonly (TextKey & keyof EditCollection)[];

/**
 * The literal types let the compiler check the text keys built from them, such as
 * wishlist_priority_3.
 */
const priorities = [1, 2, 3, 4, 5] as const;

/**
 * Stands outside the component so that it stays the same function between renders. React would
 * call a new ref function after each render and scroll again. It receives null when the element
 * goes.
 */
const scrollTo = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' });

/** Edits in which ways a game belongs to the user's collection. Its result is the new record. */
export function EditCollectionDialog({ collection }: { collection: EditCollection }) {
  const texts = useTexts();
  const close = useClose<EditCollection>();
  // Every change makes a new object, so the given record stays untouched. Unticking the wishlist
  // hides the priority but keeps its number, which is there again when the box is ticked once
  // more.
  const [edited, setEdited] = useState(collection);
  return (
    <EditDialog label={texts.text('edit')} save={() => close(edited)}>
      <Box sx={{ display: 'grid', gridAutoRows: 'minmax(48px, auto)' }}>
        {statuses.map(status => (
          <CheckboxLabel
            key={status}
            label={texts.text(status)}
            value={edited[status]}
            onChanged={value => setEdited({ ...edited, [status]: value })}
          />
        ))}
      </Box>
      {edited.wishlist && (
        // The phone's own list of choices is the easiest to hit.
        <Box
          component="select"
          // On a small phone it would appear out of sight.
          ref={collection.wishlist ? undefined : scrollTo}
          aria-label={texts.text('wishlist')}
          value={edited.wishlistpriority}
          onChange={event => setEdited({ ...edited, wishlistpriority: Number(event.target.value) })}
          sx={{ ...fieldStyle, width: '100%', border: 0, font: 'inherit' }}
        >
          {priorities.map(priority => (
            <option key={priority} value={priority}>
              {texts.text(`wishlist_priority_${priority}`)}
            </option>
          ))}
        </Box>
      )}
    </EditDialog>
  );
}
