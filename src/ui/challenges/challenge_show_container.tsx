/*
 * Draws the page of one challenge: a header with the progress circle and status, a summary in
 * words, and below it whatever has counted so far. The challenge type steers the page twice, once
 * for the sentence about the progress and once for the kind of list. The header and the summary do
 * not wait for the games, while the list stands behind a loading frame until the model has them.
 * For a challenge that is gone, a message joins the summary and the list is dropped.
 */
import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import * as types from '#/extensions/challenge_type';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import { ChallengeState } from '#/models/challenge_state';
import { ChallengeDays } from '#/ui/challenges/challenge_days';
import { getStatusText } from '#/ui/challenges/challenge_item';
import { ChallengeGames, ChallengePlays } from '#/ui/challenges/challenge_rows';
import css from '#/ui/challenges/challenge_show_container.module.css';
import { getPeriodText } from '#/ui/challenges/period_step';
import type { ChallengeShowModel } from '#/ui/challenges/viewmodels/challenge_show_container_view_model';
import { Weekdays } from '#/ui/challenges/weekdays';
import { CircleProgressBackground } from '#/ui/widgets/decoration/circle_progress_background';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { GamesList } from '#/ui/widgets/games/games_list';
import { ListHeading } from '#/ui/widgets/lists/list_heading';

type Props = {
  challenge: ChallengeState;
  model: ChallengeShowModel;
  menu: readonly AnimatedButtonContent[];
};

/** How far a challenge is, and what has counted towards it. */
export function ChallengeShowContainer({ challenge, model, menu }: Props) {
  const texts = useTexts();
  // One status colour serves the page, the header and the list, so they change together when the
  // status does.
  const color = ChallengeState.getColorStatus(challenge);
  const name = noInfoIfIsEmpty(texts, challenge.name);
  // A null in infoGames means not loaded yet, while an empty array counts as loaded and leads to
  // the message of an empty list. The weekdays are shown only for the type that is tied to chosen
  // days.
  return (
    <ItemPage
      color={color}
      headerColor={color}
      header={
        <PageHeader color={color} title={name} height={196}>
          <CircleProgressBackground percentage={challenge.percentage} size={64} color="inherit" />
          <Typography
            variant="titleGame"
            component="h1"
            align="center"
            className={clsx('twoLines', css.name)}
          >
            {name}
          </Typography>
          <Typography variant="small" className={css.status}>
            {getStatusText(texts, challenge)}
          </Typography>
        </PageHeader>
      }
      summary={
        <div className={css.summary}>
          <Typography variant="big" component="h2" align="center">
            {types.name(texts, challenge.challengeType)}
          </Typography>
          {challenge.challengeType === 'RECORD_PLAYS_DAYS' && (
            <Weekdays chosen={challenge.recordPlaysDays} />
          )}
          <Typography variant="normal" component="p" align="center">
            {getProgressText(texts, challenge, model)}
          </Typography>
          {model.isGone && (
            <Typography variant="normal" component="p" align="center">
              {texts.text('challenge_gone_msg')}
            </Typography>
          )}
          <Typography variant="small" component="p" align="center">
            {getPeriodText(texts, challenge)}
          </Typography>
        </div>
      }
      menu={menu}
    >
      <Loaded isLoaded={model.infoGames !== null}>
        {!model.isGone && <Earned challenge={challenge} model={model} color={color} />}
      </Loaded>
    </ItemPage>
  );
}

function getProgressText(
  texts: BoardGamesLocalizations,
  challenge: ChallengeState,
  { infoGames, countPlays, totalPlays }: ChallengeShowModel,
): string {
  switch (challenge.challengeType) {
    // The summary is drawn before the games have arrived, so the best score is then taken from an
    // empty list. A target that is not set reads as 0.
    case 'REACH_SCORE':
      return texts.replaceSomeText('score_difference', {
        '%%SCORE%%': ChallengeState.getBestScore(infoGames ?? []),
        '%%MAX_SCORE%%': challenge.reachScore ?? 0,
      });
    // The goal text takes the place of a count here, as a number of plays would not tell how far
    // an h-index is.
    case 'NEXT_H_INDEX':
      return ChallengeState.subTitle(texts, challenge);
    // These two types have no target to compare with, so the description of the type stands in for
    // the progress.
    case 'MAX_SCORE':
    case 'MAX_AVG_SCORE':
      return types.description(texts, challenge.challengeType);
    // Covers the types that are measured in plays: with 3 played out of 10, these two numbers fill
    // the placeholders.
    default:
      return texts.replaceSomeText('played_difference', {
        '%%PLAYED%%': countPlays,
        '%%PLAYS%%': totalPlays,
      });
  }
}

/**
 * The colour is handed down instead of being worked out again, so the list matches the header.
 */
type EarnedProps = Pick<Props, 'challenge' | 'model'> & { color: string };

/** The games, the plays or the days that count. */
function Earned({ challenge, model, color }: EarnedProps) {
  const { plays, playerPlaysDates, openGame, openPlay } = model;
  // The fallback gives the lists below an array in every case, even while the model still holds
  // null.
  const infoGames = model.infoGames ?? [];
  // Affects only the headings: games picked by the user are called selected, and without a filter
  // the list is called filled in automatically. What is in the list comes from the model either
  // way.
  const hasFilter = challenge.gamesFilter.length > 0;
  switch (challenge.challengeType) {
    // The target h-index goes along with the games, so that the list can relate them to it.
    case 'NEXT_H_INDEX':
      return (
        <Part title="h_index">
          <GamesList
            infoGames={infoGames}
            hIndex={challenge.reachHIndex}
            primaryColor={color}
            onTap={({ game }) => openGame(game)}
          />
        </Part>
      );
    // Takes the owner's results instead of the plays, because the days need only the date and the
    // number of plays.
    case 'RECORD_PLAYS_DAYS':
      return (
        <Part title="record_plays_days">
          <ChallengeDays challenge={challenge} plays={playerPlaysDates} color={color} />
        </Part>
      );
    // Needs both lists: the plays give the rows, and the results give the points in them. The
    // first game only names the challenge while there are no results, and it is null if no game is
    // known.
    case 'REACH_SCORE':
      return (
        <Part title={hasFilter ? 'list_plays_selected' : 'list_plays_autofilled'}>
          <ChallengePlays
            challenge={challenge}
            game={infoGames[0]?.game ?? null}
            plays={plays}
            results={playerPlaysDates}
            onTap={openPlay}
          />
        </Part>
      );
    // Every remaining type is listed by game; ChallengeGames itself looks at the type again to
    // choose its tags and whether to draw a bar.
    default:
      return (
        <Part title={hasFilter ? 'list_games_selected' : 'list_games_autofilled'}>
          <ChallengeGames
            challenge={challenge}
            infoGames={infoGames}
            color={color}
            onTap={openGame}
          />
        </Part>
      );
  }
}

/**
 * Takes the key of a text instead of the text itself, so the cases above can choose a heading
 * without holding the texts.
 */
function Part({ title, children }: { title: TextKey; children: ReactNode }) {
  return (
    <>
      <ListHeading text={useTexts().text(title)} />
      {children}
    </>
  );
}
