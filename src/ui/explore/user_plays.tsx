/*
 * Lists the latest plays of another BGG user and opens a dialog for the one that is tapped. The
 * plays come from the store through the model, with Loaded asking for them if they are missing or
 * old. A tap goes from PlayItem to `show`, which waits for the dialog and hands the play to
 * sharePlay only if the dialog says so.
 */
import { clsx } from 'clsx';
import { useApp, useTexts } from '#/app/app';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { ResIcons } from '#/res/res_icons';
import { Answer } from '#/store/explore';
import { CountedList } from '#/ui/explore/counted_list';
import css from '#/ui/explore/user_plays.module.css';
import type { ExploreModel } from '#/ui/explore/viewmodels/explore_container_view_model';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { PlayExploreDialog } from '#/ui/widgets/games/play_explore_dialog';
import { LongList } from '#/ui/widgets/lists/long_list';
import row from '#/ui/widgets/lists/row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

type Props = { username: string; model: ExploreModel };

/** Another user's latest plays. Players who took part can add a play to their log. */
export function UserPlays({ username, model }: Props) {
  const { navigator, texts } = useApp();
  const { userPlays, loadPlays, sharePlay } = model;
  const { open } = useOpenBGGGame();
  const plays = userPlays?.items ?? [];
  // The dialog's result decides: a truthy one leads on to sharePlay, any other leaves things as
  // they are. The dialog also gets `onGame`, which opens the game of this play by its BGG id.
  const show = async (play: PlayRef) => {
    const onGame = () => void open(play.gameId);
    if (await navigator.push(PlayExploreDialog, { play, onGame })) sharePlay(play);
  };
  return (
    <Loaded
      isLoaded={userPlays !== null}
      isOld={userPlays !== null && Answer.isOld(userPlays)}
      load={() => loadPlays(username)}
      nothing={plays.length === 0 && texts.text('empty_message')}
    >
      <CountedList count={texts.text('last_plays')}>
        <LongList items={plays} rowHeight={rowHeight} rowKey={({ id }) => id ?? 0}>
          {play => <PlayItem play={play} onTap={show} />}
        </LongList>
      </CountedList>
    </Loaded>
  );
}

function PlayItem({ play, onTap }: { play: PlayRef; onTap: (play: PlayRef) => void }) {
  const texts = useTexts();
  // A quantity of 1 goes without saying, so "×3" appears for three plays in one entry but "×1"
  // never does. The number beside the icon is spelled out in the aria-label, since the bare figure
  // would not tell a screen reader what is counted.
  const { gameName, date, location, players, quantity } = play;
  return (
    <ListItemButton onClick={() => onTap(play)} className={css.play}>
      <div className={row.texts}>
        <div className={row.line}>
          <b className="headline5 oneLine">{noInfoIfIsEmpty(texts, gameName)}</b>
          {quantity > 1 && <span className="small">×{quantity}</span>}
          <span
            role="img"
            aria-label={texts.replaceText('count_players', '0', players.length)}
            className={clsx('small', row.end)}
          >
            <Icon name={ResIcons.players} size={20} />
            {players.length}
          </span>
        </div>
        <div className={row.line}>
          <time className="small">
            {getHumanMinimalDateStringLang(texts, date, { addYearWhenIsNecessary: true })}
          </time>
          <span className={row.end}>
            {location && (
              <Label quiet nano>
                {location}
              </Label>
            )}
          </span>
        </div>
      </div>
    </ListItemButton>
  );
}

/**
 * LongList takes one height for all rows. PlayItem keeps to it with two lines in each row, the
 * second one being there even without a location; a third line would need another value here.
 */
const rowHeight = 72;
