/*
 * Lets the user tick the statuses of a game and, while the wishlist is ticked, choose a priority
 * for it. The collection belongs to the caller: each change hands over a full copy with one field
 * replaced, and the new value shows once the caller passes that copy back in.
 */
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { collectionStatuses, type EditCollection } from '#/models/edit_collection';
import css from '#/ui/widgets/games/collection_choice.module.css';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { SelectField } from '#/ui/widgets/inputs/select_field';

/** The wishlist comes last: its priority stands below it. */
const statuses = [
  ...collectionStatuses.filter(status => status !== 'wishlist'),
  'wishlist',
] as const;

const priorities = [1, 2, 3, 4, 5] as const;

/**
 * Defined outside the component so that it stays the same function: React then calls it when the
 * field appears, not on every render. It gets null when the field goes away.
 */
const scrollTo = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' });

type Props = { collection: EditCollection; onChanged: (collection: EditCollection) => void };

/** In which ways a game belongs to the user's collection. */
export function CollectionChoice({ collection, onChanged }: Props) {
  const texts = useTexts();
  // Keeps the value of the first render. A field that is there from the start does not scroll the
  // form.
  const [wasOnWishlist] = useState(collection.wishlist);
  return (
    <>
      <div className={css.statuses}>
        {statuses.map(status => (
          <CheckboxLabel
            key={status}
            label={texts.text(status)}
            value={collection[status]}
            onChanged={value => onChanged({ ...collection, [status]: value })}
          />
        ))}
      </div>
      {collection.wishlist && (
        <SelectField
          // On a small phone it would appear out of sight.
          ref={wasOnWishlist ? undefined : scrollTo}
          label={texts.text('wishlist')}
          choices={priorities.map(priority => [
            priority,
            texts.text(`wishlist_priority_${priority}`),
          ])}
          value={collection.wishlistpriority}
          onChanged={wishlistpriority => onChanged({ ...collection, wishlistpriority })}
        />
      )}
    </>
  );
}
