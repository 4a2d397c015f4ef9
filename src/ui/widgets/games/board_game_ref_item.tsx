/*
 * Shows one hit of a search as a row with picture, name, year and a mark at its end. The hit alone
 * is enough to draw the row; the details add the thumbnail and tell whether the game is an
 * expansion.
 */
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { Spinner } from '#/ui/widgets/frames/spinner';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  hit: BoardGameRef;
  /** Arrives later than the hit, and only for the first ones. */
  details: BoardGame | undefined;
  selected?: boolean;
  loading: boolean;
  onTap: () => void;
};

/** A game that was found on BGG. */
export function BoardGameRefItem({ hit, details, loading, onTap, ...ticked }: Props) {
  const texts = useTexts();
  const { primary } = useTheme();
  // Undefined while there are no details, so the end of the row stays empty until then.
  const isExpansion = details && BoardGame.isExpansion(details);
  return (
    <SelectableRow
      {...ticked}
      leading={<BoardGameThumbImage url={details?.thumbnail ?? null} name={hit.name} size={50} />}
      title={hit.name}
      subtitle={BoardGameRef.getYear(hit)}
      trailing={
        loading ? (
          <Spinner size={24} />
        ) : (
          isExpansion && <Label color={primary}>{texts.text('expansion')}</Label>
        )
      }
      onTap={onTap}
    />
  );
}
