/*
 * Lets the user look at a play and decide whether to take it over. The play comes in complete as a
 * prop, so its title and players are drawn at once, while `useGame` reads the game's details from
 * BGG by id. Their row appears when the answer arrives; an error in it ends the dialog instead.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useClose } from '#/app/entry';
import { showGenericErrorSnackbar } from '#/app/feedback';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { PlayerRef, PlayRef } from '#/models/bgg_board_game/play_ref';
import { EitherRef } from '#/models/responses/either_ref';
import { amber } from '#/res/hues';
import { ResIcons } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/games/play_explore_dialog.module.css';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { TextAvatar } from '#/ui/widgets/players/avatars';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  close: Close<boolean>;
  play: PlayRef;
  /** Opens the game above the dialog. */
  onGame: () => void;
};

/** Shows a play from somebody else's log on BGG. Its result is true when the user wants it, too. */
export function PlayExploreDialog({ close, play, onGame }: Props) {
  // null until the answer arrives, and the row is left out for as long. The actions do not wait
  // for it.
  const game = useGame(play.gameId);
  return (
    <ScaffoldDialog
      close={close}
      label={play.gameName}
      badge={<Icon name={ResIcons.plays} size={56} />}
      actions={[{ text: 'add_play', result: () => true }, { text: 'cancel' }]}
    >
      <div className={css.game}>
        {game && (
          <SelectableRow
            leading={<BoardGameThumbImage url={game.thumbnail} name={game.name} size={64} />}
            title={game.name}
            subtitle={BoardGameRef.getYear(game)}
            onTap={onGame}
          />
        )}
      </div>
      {play.players.map((player, index) => (
        <Player key={index} player={player} />
      ))}
    </ScaffoldDialog>
  );
}

/** Without its game a play cannot be added: then the dialog closes. */
function useGame(id: number): BoardGame | null {
  const app = useApp();
  // Closes the dialog from inside the hook. It is called without a value, so a failed reading
  // never counts as a yes.
  const close = useClose();
  const [game, setGame] = useState<BoardGame | null>(null);
  // An effect event sees the latest `app` and `close` without being a dependency, so a new `close`
  // does not start the reading over.
  const failed = useEffectEvent(() => {
    close();
    showGenericErrorSnackbar(app);
  });
  useEffect(() => {
    // Belongs to one run of the effect. The cleanup clears it on unmount or when `id` changes, so
    // a late answer neither shows the former game nor closes anything.
    let wanted = true;
    void app.bgg.getBoardGame(id).then(answer => {
      if (!wanted) return;
      // Errors come as part of the answer, so they are checked before `item` is used.
      if (EitherRef.hasErrors(answer)) failed();
      else setGame(answer.item);
    });
    return () => {
      wanted = false;
    };
  }, [app, id]);
  return game;
}

/**
 * A score gets its label only above 0: 12 is shown, 0 and null are not.
 */
function Player({ player: { name, win, score } }: { player: PlayerRef }) {
  const texts = useTexts();
  return (
    <div className={css.player}>
      <TextAvatar text={name} initials size={48} />
      <Typography variant="normal" className={css.name}>
        {name}
      </Typography>
      {win && (
        <div role="img" aria-label={texts.text('winner')} className={css.winner}>
          <Icon name={ResIcons.winner} size={22} color={amber[500]} />
        </div>
      )}
      {score !== null && score > 0 && <Label>{texts.replaceText('count_score', '0', score)}</Label>}
    </div>
  );
}
