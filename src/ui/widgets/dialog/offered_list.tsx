import { Box } from '@mui/material';
import { type ReactNode, useEffect, useRef } from 'react';
import { OfferToAdd, type offers } from '#/ui/widgets/dialog/offer_to_add';
import { Loading } from '#/ui/widgets/loading';
import type { SearchBGGController } from '#/ui/widgets/search_controller';

type Props = {
  of: keyof typeof offers;
  loaded: boolean;
  /** What was found. */
  items: readonly unknown[];
  searchController: SearchBGGController;
  /** What there is to say instead of the usual words when there are none. */
  message?: string | undefined;
  onAdd: () => void;
  /** Draws the items, of which there is at least one. */
  children: ReactNode;
};

/** The part of a dialog that scrolls: what it offers, or else the offer to add what is missing. */
export function OfferedList({ loaded, items, children, ...offer }: Props) {
  const box = useRef<HTMLDivElement>(null);
  // What was found last starts at its top.
  useEffect(() => void box.current?.scrollTo(0, 0), [items]);
  return (
    <Box ref={box} sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
      {!loaded && <Loading />}
      {loaded && (items.length > 0 ? children : <OfferToAdd {...offer} />)}
    </Box>
  );
}
