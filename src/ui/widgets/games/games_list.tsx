/*
 * Turns games that are already ranked into a long list, one row each with the play count, the
 * total time and, where scores exist, their average and best. Nothing is sorted here: the position
 * in the array is the rank, so the caller's order decides what the numbers say. A tap hands the
 * whole record back, not just the game.
 */
import { useTexts } from '#/app/app';
import { toTotalTime } from '#/extensions/int';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/games/games_list.module.css';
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
  // Without games a message takes the place of the list, and so no line for the h-index is drawn
  // either.
  if (infoGames.length === 0) {
    return (
      <Typography variant="normal" component="p" align="center" className={css.nothing}>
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
  // The average is the total divided by the games with a score, not by all plays, and is cut
  // toward zero: 100 points in 3 games give 33. The scores show only if gamesWithScore is above 0,
  // which also keeps the division from running into zero.
  const { game, playsCount, gamesWithScore, totalScore } = info;
  // Where the lowest score wins, the best result is the lowest one; any other way to find the
  // winner takes the highest.
  const best = game.calculateWinner === 'LOWER_SCORES' ? info.lowestScore : info.bestScore;
  return (
    <ListItemButton onClick={() => onTap(info)} className={css.game}>
      <BoardGameImage game={game} size={60} />
      <div className={css.facts}>
        <div className={css.head}>
          <Label color={primaryColor} nano>
            {position}
          </Label>
          <Typography variant="big" noWrap className={css.name}>
            {noInfoIfIsEmpty(texts, game.name)}
          </Typography>
          <Label quiet nano>
            {texts.replaceText('count_plays', '0', playsCount)}
          </Label>
        </div>
        <Typography variant="nano" component="div" className={css.figures}>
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
      </div>
    </ListItemButton>
  );
}

const Score = ({ name, points }: { name: TextKey; points: number }) => (
  <span>
    {useTexts().text(name)}: <b>{points}</b>
  </span>
);

/**
 * Belongs to the row whose rank equals the h-index: for 5 it follows the game at index 4. Ranks
 * begin at 1, so null and 0 draw no line, nor does a value beyond the end of the list.
 */
const HIndexLine = () => (
  <div className={css.hIndex}>
    <Label quiet>{useTexts().text('h_index_here')}</Label>
  </div>
);
