/*
 * Shows the covers of games in a searchable grid of two columns and closes with the tapped game.
 * The result is the whole game rather than a picture: `chooseCover` reads `urlImage` from it and
 * gets the file.
 */
import { type App, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useReading } from '#/app/use_reading';
import { findByName } from '#/extensions/find_by_name';
import { byTitle } from '#/extensions/list';
import type { StoredGame } from '#/models/game_state';
import { readCollection } from '#/modules/collection';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { LongList } from '#/ui/widgets/lists/long_list';
import { SearchedList } from '#/ui/widgets/lists/searched_list';
import css from '#/ui/widgets/pictures/games_covers_dialog.module.css';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';

/**
 * One address is enough for a game to stay, so one with only `urlThumb` is listed too; null and ""
 * both count as none. As `filter` makes a new array, sorting in place leaves the array from
 * `readCollection` as it was.
 */
const readCovers = async (app: App): Promise<readonly StoredGame[]> =>
  (await readCollection(app, { onlyVisible: false }))
    .filter(({ urlImage, urlThumb }) => urlImage || urlThumb)
    .sort(byTitle);

/** Chooses a game by its cover. Games that have left the collection still have theirs. */
export function GamesCoversDialog({ close }: { close: Close<StoredGame> }) {
  const texts = useTexts();
  // `readCovers` stands outside the component, so each render passes the same function.
  const [games] = useReading(['BoardGame'], readCovers);
  return (
    <SideSheet title={texts.text('game_cover')}>
      <SearchedList
        items={games}
        find={findByName}
        nothing={() => <Message message={texts.text('empty_message')} />}
      >
        {found => (
          <LongList items={found} columns={2} gap={8} rowHeight={160} rowKey={({ id }) => id}>
            {game => (
              <ButtonBase onClick={() => close(game)} className={css.game}>
                <BoardGameImage game={game} size={116} />
                <Typography variant="small" component="span" noWrap>
                  {game.name}
                </Typography>
              </ButtonBase>
            )}
          </LongList>
        )}
      </SearchedList>
    </SideSheet>
  );
}
