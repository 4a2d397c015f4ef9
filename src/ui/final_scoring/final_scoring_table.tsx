import { grey } from '@mui/material/colors';
import { alpha } from '@mui/material/styles';
import { type ReactNode, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { toBeautifulString } from '#/extensions/double';
import { toColor } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { type FinalScoringCategoryState, FinalScoringState } from '#/models/final_scoring_state';
import { PointsSheet } from '#/ui/final_scoring/points_sheet';
import type { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { StandingAvatar } from '#/ui/widgets/competition/standing_avatar';
import { getName } from '#/ui/widgets/competition/viewmodels/standings';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import type { Sx } from '#/ui/widgets/elements/sx';
import { Typography } from '#/ui/widgets/elements/typography';
import { WinnerAvatar } from '#/ui/widgets/players/avatars';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = ReturnType<typeof FinalScoringContainerViewModel.select> &
  Pick<ReturnType<typeof FinalScoringContainerViewModel.operations>, 'onToggleWinner'>;

/** A line for each category, a column for each player or team. Names and totals stay in sight. */
export function FinalScoringTable({
  finalScoringCategories,
  finalScorings,
  onToggleWinner,
}: Props) {
  const { navigator, texts } = useApp();
  const [typed] = useState(() => new Map<string, string>());
  const enter = (resultId: number, categoryId: number) =>
    navigator.push(PointsSheet, { first: { resultId, categoryId }, typed });

  return (
    <Box
      component="table"
      sx={{ width: '100%', borderCollapse: 'separate', borderSpacing: 0, tableLayout: 'fixed' }}
    >
      <thead>
        <tr>
          <HeadCell
            scope="col"
            sx={{ ...atTop, ...corner, width: categoryWidth, pl: 2, textAlign: 'left' }}
          >
            {texts.text('categories')}
          </HeadCell>
          {finalScorings.map(sheet => (
            <HeadCell
              key={sheet.playersPlays.id}
              scope="col"
              sx={{
                ...atTop,
                ...tint(sheet, 0.3),
                width: playerWidth(finalScorings.length),
                px: 0.5,
              }}
            >
              <Box sx={{ display: 'grid', justifyItems: 'center', gap: 0.5, py: 1 }}>
                <StandingAvatar result={sheet.playersPlays} team={sheet.team} size={32} />
                <Typography variant="small" component="span" noWrap sx={{ maxWidth: '100%' }}>
                  {nameOf(texts, sheet)}
                </Typography>
              </Box>
            </HeadCell>
          ))}
        </tr>
      </thead>
      <tbody>
        {finalScoringCategories.map((category, line) => (
          <tr key={category.id}>
            <HeadCell scope="row" sx={atLeft}>
              <CategoryName {...category} />
            </HeadCell>
            {finalScorings.map(sheet => {
              const { id } = sheet.playersPlays;
              const own = sheet.categories[line];
              return (
                <Box key={id} component="td" sx={{ ...cell, ...tint(sheet, 0.12) }}>
                  {own && (
                    <Points
                      label={`${category.name}, ${nameOf(texts, sheet)}`}
                      points={own.points}
                      onTap={() => enter(id, own.id)}
                    />
                  )}
                </Box>
              );
            })}
          </tr>
        ))}
      </tbody>
      <tfoot>
        <tr>
          <HeadCell scope="row" sx={{ ...atBottom, ...corner }}>
            {texts.text('total')}
          </HeadCell>
          {finalScorings.map(sheet => (
            <Box key={sheet.playersPlays.id} component="td" sx={{ ...cell, ...atBottom }}>
              <Total
                sheet={sheet}
                onTap={() => sheet.playersPlays.id && onToggleWinner(sheet.playersPlays.id)}
              />
            </Box>
          ))}
        </tr>
      </tfoot>
    </Box>
  );
}

const categoryWidth = 'clamp(min(6.25rem, 40vw), 33.3vw - 32px, 240px)';

/** Four players fit beside the categories on a phone; of more, half of the fifth shows that they are there. */
const playerWidth = (players: number) =>
  `min(72px, (100vw - ${categoryWidth}) / ${players > 4 ? 4.5 : 4})`;

const cell = { p: 0, height: 52, borderBottom: 1, borderLeft: 1, borderColor: 'divider' } as const;
const atTop = { position: 'sticky', top: 0, zIndex: 1, bgcolor: 'background.default' } as const;
const atBottom = { ...atTop, top: 'auto', bottom: 0 } as const;
const atLeft = { ...atTop, top: 'auto', left: 0 } as const;
const corner = { left: 0, zIndex: 2 } as const;

/**
 * The colour of the player, or of the first one of a team, over that of the page, which must not let
 * through what scrolls below.
 */
function tint({ playersPlays, team }: FinalScoringState, strength: number) {
  const { color: ownColor } = team?.players[0] ?? playersPlays.player;
  const color = alpha(toColor(ownColor) ?? grey[500], strength);
  return { backgroundImage: `linear-gradient(${color}, ${color})` };
}

const nameOf = (texts: BoardGamesLocalizations, { playersPlays, team }: FinalScoringState) =>
  getName(texts, { result: playersPlays, team });

type HeadCellProps = { scope: 'col' | 'row'; sx: Sx; children: ReactNode };

const HeadCell = ({ scope, sx, children }: HeadCellProps) => (
  <Box
    component="th"
    scope={scope}
    sx={[
      cell,
      { px: 1, typography: 'small', fontWeight: 700, overflow: 'hidden' },
      scope === 'row' && { pl: 1.5, pr: 0.5, textAlign: 'left' },
      ...(Array.isArray(sx) ? sx : [sx]),
    ]}
  >
    {children}
  </Box>
);

/** A tap tells more about a category that needs it. */
function CategoryName({ name, description }: FinalScoringCategoryState) {
  const { navigator } = useApp();
  if (!description) return <TwoLines>{name}</TwoLines>;
  const explain = () =>
    navigator.push(SimpleAlertDialog, {
      icon: 'description',
      title: name,
      message: description,
      showCancel: false,
    });
  return (
    <ButtonBase
      onClick={explain}
      sx={{
        width: '100%',
        minHeight: 48,
        font: 'inherit',
        textAlign: 'left',
        justifyContent: 'start',
      }}
    >
      <TwoLines>{name} *</TwoLines>
    </ButtonBase>
  );
}

const TwoLines = ({ children }: { children: ReactNode }) => (
  <Box
    component="span"
    sx={{
      ...twoLines,
      overflowWrap: 'anywhere',
    }}
  >
    {children}
  </Box>
);

type PointsProps = { label: string; points: number | null; onTap: () => void };

/** What is still open looks paler than a 0 that was entered. */
const Points = ({ label, points, onTap }: PointsProps) => (
  <ButtonBase
    aria-label={`${label}: ${toBeautifulString(points ?? 0)}`}
    onClick={onTap}
    sx={{
      width: '100%',
      height: '100%',
      minHeight: 51,
      typography: 'big',
      color: points === null ? 'text.secondary' : 'text.primary',
      fontWeight: points === null ? 400 : 700,
    }}
  >
    {toBeautifulString(points ?? 0)}
  </ButtonBase>
);

function Total({ sheet, onTap }: { sheet: FinalScoringState; onTap: () => void }) {
  const texts = useTexts();
  const isComplete = sheet.categories.every(({ points }) => points !== null);
  const total = toBeautifulString(FinalScoringState.getTotal(sheet));
  return (
    <ButtonBase
      role="checkbox"
      aria-checked={sheet.winner}
      aria-label={`${nameOf(texts, sheet)}: ${total}`}
      aria-description={texts.text('winner')}
      onClick={onTap}
      sx={{
        flexDirection: 'column',
        gap: 0.5,
        width: '100%',
        minHeight: 72,
      }}
    >
      <Typography
        variant="big"
        component="span"
        sx={{ fontWeight: 700, color: isComplete ? 'text.primary' : 'text.secondary' }}
      >
        {total}
      </Typography>
      <WinnerAvatar winner={sheet.winner} size={28} />
    </ButtonBase>
  );
}
