/*
 * Draws the score sheet of a play as a table and lets the user enter points and mark winners. The
 * props come from the state of the view model: `finalScorings` supply the columns,
 * `finalScoringCategories` the lines. A tap on a cell opens `PointsSheet`, which stores points
 * through the view model itself, so new values come back here as changed props. A tap on a total
 * goes out through `onToggleWinner` instead. `nameOf` and `pointsText` give the visible text and
 * the accessible labels the same wording.
 */
import { clsx } from 'clsx';
import { useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { toBeautifulString } from '#/extensions/double';
import { toColor } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { type FinalScoringCategoryState, FinalScoringState } from '#/models/final_scoring_state';
import { grey } from '#/res/hues';
import { getName } from '#/statistics/standings';
import css from '#/ui/final_scoring/final_scoring_table.module.css';
import { PointsSheet } from '#/ui/final_scoring/points_sheet';
import type { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { WinnerAvatar } from '#/ui/widgets/players/avatars';

/**
 * Derived from the view model, so a change to its state or to the signature of `onToggleWinner`
 * shows up here as a type error. `onChangePoints` is not needed, because `PointsSheet` fetches it
 * for itself.
 */
type Props = ReturnType<typeof FinalScoringContainerViewModel.select> &
  Pick<ReturnType<typeof FinalScoringContainerViewModel.operations>, 'onToggleWinner'>;

/** A line for each category, a column for each player or team. Names and totals stay in sight. */
export function FinalScoringTable({
  finalScoringCategories,
  finalScorings,
  onToggleWinner,
}: Props) {
  const { navigator, texts } = useApp();
  // One map for as long as the table is mounted, so a sum typed as "3+4" is still there when the
  // cell is opened again. `PointsSheet` writes into it directly. That causes no render here, and
  // none is needed, as the table shows points and not sums.
  const [typed] = useState(() => new Map<string, string>());
  // Passes ids instead of the column itself: the sheet looks the cell up in the current state and
  // so sees points that change while it is open.
  const enter = (resultId: number, categoryId: number) =>
    navigator.push(PointsSheet, { first: { resultId, categoryId }, typed });

  return (
    <table className={css.table}>
      <thead>
        <tr>
          <th scope="col" className="small">
            {texts.text('categories')}
          </th>
          {finalScorings.map(sheet => (
            <th
              key={sheet.playersPlays.id}
              scope="col"
              className="small"
              style={{ width: playerWidth(finalScorings.length), ...tint(sheet, 30) }}
            >
              <div className={css.player}>
                <StandingAvatar result={sheet.playersPlays} team={sheet.team} size={32} />
                <Typography variant="small" noWrap className={css.name}>
                  {nameOf(texts, sheet)}
                </Typography>
              </div>
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {finalScoringCategories.map((category, line) => (
          <tr key={category.id}>
            <th scope="row" className="small">
              <CategoryName {...category} />
            </th>
            {finalScorings.map(sheet => {
              const { id } = sheet.playersPlays;
              // Matched by position, not by id, so the categories of a column must be in the order
              // of `finalScoringCategories`. `onLoad` ensures this by mapping over that same list
              // for every column. Where there is no entry, the cell stays blank.
              const own = sheet.categories[line];
              return (
                <td key={id} style={tint(sheet, 12)}>
                  {own && (
                    <Points
                      label={`${category.name}, ${nameOf(texts, sheet)}`}
                      points={own.points}
                      onTap={() => enter(id, own.id)}
                    />
                  )}
                </td>
              );
            })}
          </tr>
        ))}
      </tbody>
      <tfoot>
        <tr>
          <th scope="row" className="small">
            {texts.text('total')}
          </th>
          {finalScorings.map(sheet => (
            <td key={sheet.playersPlays.id}>
              <Total
                sheet={sheet}
                onTap={() => sheet.playersPlays.id && onToggleWinner(sheet.playersPlays.id)}
              />
            </td>
          ))}
        </tr>
      </tfoot>
    </table>
  );
}

/** Four players fit beside the categories on a phone; of more, half of the fifth shows that they are there. */
const playerWidth = (players: number) =>
  `max(3.25rem, min(72px, (100vw - var(--category-width)) / ${players > 4 ? 4.5 : 4}))`;

/**
 * The colour of the player, or of the first one of a team, over that of the page, which must not let
 * through what scrolls below.
 */
function tint({ playersPlays, team }: FinalScoringState, percent: number) {
  // A team without players falls back to the player of the result, as `players[0]` is undefined
  // then.
  const { color: ownColor } = team?.players[0] ?? playersPlays.player;
  const full = toColor(ownColor) ?? grey[500];
  // The percentage is the share of the colour, the rest is transparent: the header passes 30, the
  // cells below it 12 and are paler.
  const color = `color-mix(in srgb, ${full} ${percent}%, transparent)`;
  // Both ends of the gradient are the same, which makes it a flat layer. As an image it lies over
  // the background colour of the cell; an inline `backgroundColor` would replace that colour with
  // a translucent one.
  return { backgroundImage: `linear-gradient(${color}, ${color})` };
}

const nameOf = (texts: BoardGamesLocalizations, { playersPlays, team }: FinalScoringState) =>
  getName(texts, { result: playersPlays, team });

/** A tap tells more about a category that needs it. */
function CategoryName({ name, description }: FinalScoringCategoryState) {
  const { navigator } = useApp();
  // Without a description there is nothing to open, so the name is plain text and gets neither
  // button nor asterisk.
  if (!description) return <span className={css.category}>{name}</span>;
  const explain = () =>
    navigator.push(SimpleAlertDialog, {
      icon: 'description',
      title: name,
      message: description,
      showCancel: false,
    });
  return (
    <ButtonBase onClick={explain} className={css.explained}>
      <span className={css.category}>{name} *</span>
    </ButtonBase>
  );
}

/**
 * null means that nothing was entered and becomes a dash, while 0 is a real result and is shown as
 * a number.
 */
const pointsText = (points: number | null): string =>
  points === null ? '–' : toBeautifulString(points);

type PointsProps = { label: string; points: number | null; onTap: () => void };

const Points = ({ label, points, onTap }: PointsProps) => (
  <ButtonBase
    aria-label={`${label}: ${pointsText(points)}`}
    onClick={onTap}
    className={clsx('big', css.points, points === null && css.open)}
  >
    {pointsText(points)}
  </ButtonBase>
);

function Total({ sheet, onTap }: { sheet: FinalScoringState; onTap: () => void }) {
  const texts = useTexts();
  // Affects the style alone: a sum with open categories looks unfinished, but it is shown and can
  // be marked as the winner all the same.
  const isComplete = sheet.categories.every(({ points }) => points !== null);
  const total = pointsText(FinalScoringState.getTotal(sheet));
  // The score in the play, as opposed to the total of the sheet. With a score of 12 and a total of
  // 15, the 12 is crossed out before the 15. Both are compared as formatted text, so a difference
  // that the user could not see is not shown.
  const { score } = sheet.playersPlays;
  const winner = sheet.winner ?? false;
  return (
    <ButtonBase
      role="checkbox"
      aria-checked={winner}
      aria-label={`${nameOf(texts, sheet)}: ${total}`}
      aria-description={texts.text('winner')}
      onClick={onTap}
      className={css.total}
    >
      {/* A score that was corrected in the play since must not be overwritten unseen. */}
      {score !== null && pointsText(score) !== total && (
        <Typography variant="small" component="s">
          {pointsText(score)}
        </Typography>
      )}
      <Typography variant="big" className={clsx(css.sum, !isComplete && css.open)}>
        {total}
      </Typography>
      <WinnerAvatar winner={winner} size={28} />
    </ButtonBase>
  );
}
