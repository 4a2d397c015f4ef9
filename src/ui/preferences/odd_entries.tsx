import { useCallback } from 'react';
import { type App, useApp } from '#/app/app';
import { useReading } from '#/app/use_reading';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { Oddity } from '#/services/repositories/repository_maintenance_service';
import { openGame } from '#/ui/game_show/open_game';
import { openPlay } from '#/ui/plays_show/open_play';
import { readGames, readOddPlays } from '#/ui/preferences/viewmodels/database_view_model';
import { GamesSheet } from '#/ui/widgets/games/games_sheet';
import { PlaysSheet } from '#/ui/widgets/plays/plays_dialog';

// Both lists stay open, so that one entry can be corrected after the other. Corrected entries leave the list.

/** The plays that are odd in one way; `text` counts them. */
export function OddPlaysDialog({ oddity, text }: { oddity: Oddity; text: TextKey }) {
  const app = useApp();
  const { texts } = app;
  const read = useCallback((app: App) => readOddPlays(app, oddity), [oddity]);
  const [found] = useReading(['Plays', 'PlayersPlays', 'BoardGame'], read);
  return (
    <PlaysSheet
      plays={found?.plays ?? null}
      caption={found ? texts.replaceText(text, '0', found.countPlays) : texts.text('loading')}
      onSelected={play => openPlay(app, play)}
    />
  );
}

/** The same for games. */
export function OddGamesDialog({
  oddity,
  text,
}: {
  oddity: 'gamesNotInBgg' | 'expansions';
  text: TextKey;
}) {
  const app = useApp();
  const [found] = useReading(['BoardGame'], readGames);
  const games = found?.[oddity] ?? null;
  return (
    <GamesSheet
      title={games ? app.texts.replaceText(text, '0', games.length) : app.texts.text('loading')}
      games={games}
      onSelected={game => void openGame(app, game)}
    />
  );
}
