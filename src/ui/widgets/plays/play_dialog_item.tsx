/*
 * Shows a play as a row to choose from, with its cover, its game and a line made of the date and
 * the players' names. The names come from playerNames, which leaves their order to namesOf.
 */
import { useTexts } from '#/app/app';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { PlayState } from '#/models/play_state';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { namesOf } from '#/ui/widgets/players/team_names';
import { PlayImageWithQuantity } from '#/ui/widgets/plays/play_badges';

/**
 * A play wraps each player in a record of taking part, so the players are unwrapped first. Without
 * players the result is empty, and the row then drops it together with its separator.
 */
export const playerNames = (texts: BoardGamesLocalizations, { players }: PlayState): string =>
  namesOf(texts, { players: players.map(({ player }) => player) });

/** A row to choose a play. */
export function PlayDialogItem({ play, onTap }: { play: PlayState; onTap: () => void }) {
  const texts = useTexts();
  return (
    <SelectableRow
      leading={<PlayImageWithQuantity play={play} size={50} />}
      title={play.game.name}
      subtitle={[getHumanDateTimeStringLang(texts, play.playDate), playerNames(texts, play)]
        .filter(Boolean)
        .join(' · ')}
      onTap={onTap}
    />
  );
}
