/*
 * Lists what counts towards a challenge, either game by game or play by play. Both lists draw the
 * same row with a picture, a title and small tags, and differ in the tags and in what stands below
 * the title. Games carry their own counts and scores, while plays find theirs by id in the
 * separate results. If nothing counts yet, both show a message that depends on whether the
 * challenge has started.
 */
import { type ReactNode, useCallback, useMemo } from 'react';
import { useTexts } from '#/app/app';
import { getHumanDateStringLang } from '#/extensions/date_time';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { ChallengeState } from '#/models/challenge_state';
import type { GameState } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import type { PlayState } from '#/models/play_state';
import type { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import css from '#/ui/challenges/challenge_rows.module.css';
import { BarProgressBackground } from '#/ui/widgets/decoration/bar_progress_background';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { LongList } from '#/ui/widgets/lists/long_list';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

/** A play of today does not count for a challenge that is still to begin. */
const getEmptyText = (texts: BoardGamesLocalizations, challenge: ChallengeState): string =>
  ChallengeState.hasStarted(challenge)
    ? texts.text('games_progress_msg')
    : ChallengeState.getLabelDiffDays(texts, challenge);

type GamesProps = {
  challenge: ChallengeState;
  infoGames: readonly InfoGame[];
  color: string;
  onTap: (game: GameState) => void;
};

/** The games that count, or that still have to be played. */
export function ChallengeGames({ challenge, infoGames, color, onTap }: GamesProps) {
  const texts = useTexts();
  if (infoGames.length === 0) {
    return <Message message={getEmptyText(texts, challenge)} picture={null} />;
  }
  // The bar shows the share of the plays needed for each game: 3 of 4 gives 75. A missing or zero
  // target is treated as 1, which avoids a division by zero. The quotient is not capped here, so 6
  // of 4 passes on 150.
  return (
    <LongList items={infoGames} rowHeight={68} rowKey={({ game }) => game.id}>
      {info => (
        <Row game={info.game} onTap={() => onTap(info.game)} tags={getTags(challenge, info)}>
          {challenge.challengeType === 'GAMES_X_TIMES' && (
            <BarProgressBackground
              percentage={(info.playsCount * 100) / Math.max(1, challenge.playsChallengeCount ?? 1)}
              height={4}
              color={color}
            />
          )}
        </Row>
      )}
    </LongList>
  );

  // The declaration is hoisted, so the rows above can call it, and it shares texts with the
  // component. The order of the tags is the order on screen: points first, then plays.
  function getTags({ challengeType, playsChallengeCount }: ChallengeState, info: InfoGame) {
    const { playsCount, totalScore, gamesWithScore, bestScore } = info;
    const needed = playsChallengeCount ?? 1;
    // With 4 plays needed, a fourth play shows "4" and a sixth shows "4+", because only plays
    // beyond the target get the plus. Other types show the real count.
    const isMore = challengeType === 'GAMES_X_TIMES' && playsCount > needed;
    const plays = texts.replaceText('count_plays', '0', isMore ? `${needed}+` : playsCount);
    const points = (score: number) => texts.replaceText('count_score', '0', score);
    if (challengeType === 'MAX_SCORE') return [points(bestScore), plays];
    if (challengeType !== 'MAX_AVG_SCORE') return [plays];
    // Only games with a score go into the average, and the fraction is cut off: 250 points in 3
    // scored games give 83. The lower bound of 1 keeps a game without scores from dividing by
    // zero.
    return [points(Math.trunc(totalScore / Math.max(1, gamesWithScore))), plays];
  }
}

type PlaysProps = {
  challenge: ChallengeState;
  /** The game that the challenge is about. */
  game: GameState | null;
  plays: readonly PlayState[];
  /** The owner's results in these games. */
  results: readonly InfoPlaysPlayerRepository[];
  /**
   * Should stay the same function between renders, since a new one also makes a new draw function
   * and undoes its caching.
   */
  onTap: (play: PlayState) => void;
};

/** The plays that count, with the points in each. */
export function ChallengePlays({ challenge, game, plays, results, onTap }: PlaysProps) {
  const texts = useTexts();
  // Built again only when the results change; every row then finds its score by play id without
  // searching the list.
  const scoreOf = useMemo(() => new Map(results.map(({ id, score }) => [id, score])), [results]);
  // As long as it is the same function, those that are drawn stay when more plays come in.
  const draw = useCallback(
    (play: PlayState) => {
      // A play without a result and one without a score both end up as null and get no tag,
      // whereas a score of 0 is a real score and keeps its tag.
      const score = scoreOf.get(play.id) ?? null;
      return (
        <Row
          game={play.game}
          onTap={() => onTap(play)}
          tags={score === null ? [] : [texts.replaceText('count_score', '0', score)]}
        >
          <Typography variant="small" component="div" noWrap>
            {getHumanDateStringLang(texts, play.playDate)}
          </Typography>
        </Row>
      );
    },
    [texts, scoreOf, onTap],
  );
  // The results decide whether the list is empty, not the plays, so the message stays as long as
  // the owner has no result.
  if (results.length === 0) {
    return (
      <Message message={getEmptyText(texts, challenge)} picture={null}>
        {game && <Typography variant="headline5">{texts.withValue('game', game.name)}</Typography>}
      </Message>
    );
  }
  return (
    <LongList items={plays} rowHeight={68} rowKey={({ id }) => id}>
      {draw}
    </LongList>
  );
}

type RowProps = {
  game: GameState;
  /**
   * Each tag is also its React key, so the tags of one row have to differ from each other.
   */
  tags: readonly string[];
  onTap: () => void;
  children: ReactNode;
};

const Row = ({ game, tags, onTap, children }: RowProps) => (
  <ListItemButton onClick={onTap} className={css.row}>
    <BoardGameImage game={game} size={48} />
    <div className="texts">
      <div className={css.title}>
        <Typography variant="headline5" noWrap>
          {noInfoIfIsEmpty(useTexts(), game.name)}
        </Typography>
        {tags.map(tag => (
          <Label key={tag} quiet nano>
            {tag}
          </Label>
        ))}
      </div>
      {children}
    </div>
  </ListItemButton>
);
