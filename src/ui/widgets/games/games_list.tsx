import { useTexts } from '#/app/app';
import { toTotalTime } from '#/extensions/int';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  /** In the order of their ranks. */
  infoGames: readonly InfoGame[];
  /** The rank below which a line marks the h-index. */
  hIndex?: number | null;
  /** The ground of the ranks. */
  primaryColor: string;
  onTap: (info: InfoGame) => void;
};

/** Games by rank, with what their plays add up to. */
export function GamesList({ infoGames, hIndex = null, primaryColor, onTap }: Props) {
  const texts = useTexts();
  if (infoGames.length === 0) {
    return (
      <Typography variant="normal" component="p" align="center" sx={{ px: 2, py: 4, m: 0 }}>
        {texts.text('plays_empty')}
      </Typography>
    );
  }
  return (
    <LongList items={infoGames} rowHeight={76} rowKey={({ game }) => game.id}>
      {(info, index) => (
        <>
          <InfoGameItem
            position={index + 1}
            primaryColor={primaryColor}
            info={info}
            onTap={onTap}
          />
          {hIndex === index + 1 && <HIndexLine />}
        </>
      )}
    </LongList>
  );
}

type ItemProps = { info: InfoGame; position: number } & Pick<Props, 'primaryColor' | 'onTap'>;

function InfoGameItem({ info, position, primaryColor, onTap }: ItemProps) {
  const texts = useTexts();
  const { game, playsCount, gamesWithScore, totalScore } = info;
  const best = game.calculateWinner === 'LOWER_SCORES' ? info.lowestScore : info.bestScore;
  return (
    <ListItemButton onClick={() => onTap(info)} sx={{ gap: 2, px: 2, py: 1 }}>
      <BoardGameImage game={game} size={60} />
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Box sx={{ display: 'flex', alignItems: 'baseline', gap: 1 }}>
          <Label color={primaryColor} nano>
            {position}
          </Label>
          <Typography variant="big" noWrap sx={{ flex: 1 }}>
            {noInfoIfIsEmpty(texts, game.name)}
          </Typography>
          <Label quiet nano>
            {texts.replaceText('count_plays', '0', playsCount)}
          </Label>
        </Box>
        <Typography
          variant="nano"
          component="div"
          sx={{ display: 'flex', flexWrap: 'wrap', alignItems: 'center', gap: '0 8px' }}
        >
          <Icon name="timelapse" size={18} />
          <b>{toTotalTime(texts, info.timePlayed)}</b>
          {gamesWithScore > 0 && (
            <>
              <Icon name="score" size={18} />
              <Score name="average_score" points={Math.trunc(totalScore / gamesWithScore)} />
              <Score name="best_score" points={best} />
            </>
          )}
        </Typography>
      </Box>
    </ListItemButton>
  );
}

const Score = ({ name, points }: { name: TextKey; points: number }) => (
  <span>
    {useTexts().text(name)}: <b>{points}</b>
  </span>
);

const HIndexLine = () => (
  <Box
    sx={{
      display: 'flex',
      alignItems: 'center',
      gap: 1.2,
      whiteSpace: 'nowrap',
      '&::before, &::after': { content: '""', flex: 1, borderTop: 2, borderColor: 'divider' },
    }}
  >
    <Label quiet>{useTexts().text('h_index_here')}</Label>
  </Box>
);
