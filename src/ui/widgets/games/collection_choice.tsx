import { clsx } from 'clsx';
import { useState } from 'react';
import { useTexts } from '#/app/app';
import { collectionStatuses, type EditCollection } from '#/models/edit_collection';
import css from '#/ui/widgets/games/collection_choice.module.css';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';

/** The wishlist comes last: its priority stands below it. */
const statuses = [
  ...collectionStatuses.filter(status => status !== 'wishlist'),
  'wishlist',
] as const;

const priorities = [1, 2, 3, 4, 5] as const;

const scrollTo = (element: HTMLElement | null) => element?.scrollIntoView({ block: 'nearest' });

type Props = { collection: EditCollection; onChanged: (collection: EditCollection) => void };

/** In which ways a game belongs to the user's collection. */
export function CollectionChoice({ collection, onChanged }: Props) {
  const texts = useTexts();
  const [wasOnWishlist] = useState(collection.wishlist);
  return (
    <>
      <div className={css.grid}>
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
        // The phone's own list of choices is the easiest to hit.
        <select
          // On a small phone it would appear out of sight.
          ref={wasOnWishlist ? undefined : scrollTo}
          aria-label={texts.text('wishlist')}
          value={collection.wishlistpriority}
          onChange={({ target }) =>
            onChanged({ ...collection, wishlistpriority: Number(target.value) })
          }
          className={clsx('headline5', css.select)}
        >
          {priorities.map(priority => (
            <option key={priority} value={priority}>
              {texts.text(`wishlist_priority_${priority}`)}
            </option>
          ))}
        </select>
      )}
    </>
  );
}
