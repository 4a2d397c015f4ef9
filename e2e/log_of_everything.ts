import { addDays, getDateStringDB, now } from '../src/extensions/date_time';
import { ResColors } from '../src/res/res_colors';
import type { Backup } from '../src/services/backup/backup';
import { testBackup } from '../src/services/backup/test_backup';
import { createDemoLog } from '../src/services/demo/demo_log';

/** Those of covers: letters on them have to be readable, too. */
const colors = ResColors.getColors();

/** A log with something on every screen. Its games stand for those of the same ids on BGG. */
export function logOfEverything({ games = 60, plays = 300 } = {}): Backup {
  const log = createDemoLog({ games, plays, lastDay: now() });
  const ids = (count: number) => Array.from({ length: count }, (_, i) => i + 1).join();
  // That of the play which is listed first: on one day, those with a time of day stand above the others.
  const { gameId } = log.plays.reduce((latest, play) =>
    play.playDate >= latest.playDate ? play : latest,
  );
  const rest = testBackup({
    lents: [{ gameId: 1, name: 'Marguerite', date: getDateStringDB(addDays(now(), -40)) }],
    finalScoringCategories: [
      { gameId, name: 'Fields' },
      { gameId, name: 'Unused workers at the end of the last round' },
    ],
    mettings: [
      { name: 'Friday at the club', players: ids(5), games: ids(6), active: 0, finished: 0 },
    ],
    challenges: [
      {
        name: 'Fifty plays in forty days',
        region: 'local',
        challengeType: 'record_plays',
        createdBy: 'demo',
        createdDate: getDateStringDB(now()),
        periodStart: getDateStringDB(addDays(now(), -20)),
        periodEnd: getDateStringDB(addDays(now(), 20)),
        playsChallengeCount: 50,
      },
    ],
    leagues: [
      {
        name: 'Winter league',
        players: ids(6),
        games: ids(4),
        numberOfPlaysByGame: 2,
        completed: 0,
      },
    ],
    customFields: [
      { name: 'Storage box', fieldType: 1, entity: 0, position: 0, icon: 'star' },
      { name: 'Faction', fieldType: 1, entity: 2, position: 1, icon: 'star' },
    ],
    campaigns: [{ name: 'The long way home', gameId, completed: 0 }],
    playerCampaigns: [1, 2, 3].map(playerId => ({ campaignId: 1, playerId, score: 7 * playerId })),
  });
  return {
    ...rest,
    ...Object.fromEntries(Object.entries(log).filter(([, rows]) => rows.length > 0)),
    games: log.games.map((game, index) => {
      const color = colors[index % colors.length] ?? '';
      return { ...game, bggId: game.id, dominantColor: color, darkMutedColor: color };
    }),
  };
}
