import { clsx } from 'clsx';
import { useMemo, useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { byTitle } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { StoredGame } from '#/models/game_state';
import { Button, ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GameDialogItem } from '#/ui/widgets/games/game_dialog_item';
import { GameFinderSheet } from '#/ui/widgets/games/game_finder_sheet';
import css from '#/ui/widgets/games/games_dialog.module.css';
import { useGameFinder } from '#/ui/widgets/games/use_game_finder';
import { findGamesInPart, lastPlayedGames } from '#/ui/widgets/games/viewmodels/find_games';
import { SwitchLabel } from '#/ui/widgets/inputs/check_box_label';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

type Props = {
  close: Close<StoredGame>;
  /** Offered first, like the games of tonight; the others of the log are one tap away. */
  subGames?: readonly StoredGame[];
  /** Offers the games first that the user owns. */
  showOwnedInSubGames?: boolean;
  /** Says what is offered first. */
  topMessageOnSubGames?: string;
  /** Games that the log lacks are looked for on BGG. */
  searchInBGG?: boolean;
  /** A button below the list, for those who do not want to choose a game here. */
  textAction?: string;
  clickAction?: () => void;
};

const none: readonly StoredGame[] = [];

/**
 * Chooses one game, which is its result; it is null when the user goes back. A game that was found on BGG has
 * been stored, outside of the collection.
 */
export function GamesDialog({
  close,
  subGames = none,
  showOwnedInSubGames = false,
  topMessageOnSubGames,
  searchInBGG = false,
  textAction,
  clickAction,
}: Props) {
  const texts = useTexts();
  const finder = useGameFinder({ searchInBGG, onAdded: close });
  const { games: all, text } = finder;
  const [showAllGames, setShowAllGames] = useState(false);
  const part = useMemo(
    () =>
      showOwnedInSubGames
        ? all.filter(({ own, visible }) => own && visible)
        : subGames.toSorted(byTitle),
    [all, subGames, showOwnedInSubGames],
  );
  const { games, inPart } = useMemo(
    () => findGamesInPart(showAllGames ? none : part, all, text),
    [showAllGames, part, all, text],
  );
  const latest = useMemo(() => lastPlayedGames(all, 6), [all]);
  const showsLatest = text === '' && subGames.length === 0 && latest.length > 0;
  return (
    <GameFinderSheet
      title={texts.text('games')}
      finder={finder}
      games={games}
      row={game => <GameDialogItem game={game} onTap={() => close(game)} />}
      heading={
        <>
          {showsLatest && <LatestGames games={latest} onSelected={close} />}
          {(part.length > 0 || showsLatest) && (
            <ListHeading
              text={inPart && topMessageOnSubGames ? topMessageOnSubGames : texts.text('all_games')}
            >
              {part.length > 0 && (
                <SwitchLabel
                  label={texts.text('all')}
                  value={!inPart}
                  disabled={!inPart && !showAllGames}
                  onChanged={setShowAllGames}
                />
              )}
            </ListHeading>
          )}
        </>
      }
    >
      {clickAction && (
        <Button fullWidth onClick={clickAction} className={css.action}>
          {textAction}
        </Button>
      )}
    </GameFinderSheet>
  );
}

/** Games of the last evenings are likely to be played again. */
const LatestGames = ({
  games,
  onSelected,
}: {
  games: readonly StoredGame[];
  onSelected: (game: StoredGame) => void;
}) => {
  const texts = useTexts();
  return (
    <>
      <ListHeading text={texts.text('last_played_games')} />
      <div className={css.latest}>
        {games.map(game => (
          <ButtonBase key={game.id} onClick={() => onSelected(game)}>
            <BoardGameImage game={game} size={64} />
            <Typography variant="small" align="center" className={clsx('twoLines', css.name)}>
              {noInfoIfIsEmpty(texts, game.name)}
            </Typography>
          </ButtonBase>
        ))}
      </div>
    </>
  );
};
