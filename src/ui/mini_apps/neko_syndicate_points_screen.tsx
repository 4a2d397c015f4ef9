/*
 * Draws one page per player with the four level rows and three mission rows of their score sheet,
 * and turns taps on the rows into edits. The players with their sheets come from the view model,
 * and each is mapped to a pager page with a total, a heading and rows. A level row opens a dialog
 * that gets the result's id and the level's name, while a mission row waits for a number from the
 * calculator and hands it to onChangeMission. The view model's onLeave runs when the table screen
 * closes.
 */
import type { ReactNode } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { toBeautifulString } from '#/extensions/int';
import {
  NekoSyndicatePointLevelMiniAppState,
  NekoSyndicatePointPlayerMiniAppState,
} from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { NekoSvg } from '#/res/neko_svg';
import { NekoPointsDialog } from '#/ui/mini_apps/neko_points_dialog';
import css from '#/ui/mini_apps/neko_syndicate_points_screen.module.css';
import { PlayerHeading, PlayerPager } from '#/ui/mini_apps/player_pager';
import { TableScreen } from '#/ui/mini_apps/table_screen';
import { NekoSyndicatePointsViewModel } from '#/ui/mini_apps/viewmodels/neko_syndicate_points_view_model';
import { Divider } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { CalculatorDialog } from '#/ui/widgets/inputs/calculator_dialog';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** The score sheet of one game, for everybody who played. */
export function NekoSyndicatePointsScreen() {
  const { texts } = useApp();
  const { players, onChangeMission, onLeave } = useViewModel(NekoSyndicatePointsViewModel);
  return (
    <TableScreen title={texts.text('neko_syndicate_title')} onLeave={() => void onLeave()}>
      {players.length === 0 ? (
        <Message message={texts.text('no_players_in_play')} />
      ) : (
        <PlayerPager
          pages={players.map(({ result, sheet }) => ({
            player: result.player,
            total: toBeautifulString(texts, NekoSyndicatePointPlayerMiniAppState.total(sheet)),
            view: <NekoPlayer result={result} sheet={sheet} onChangeMission={onChangeMission} />,
          }))}
        />
      )}
    </TableScreen>
  );
}

/** Each level with the number of cards in its row, which is also its own. */
const levels = [
  { name: 'level1', cards: 1 },
  { name: 'level2', cards: 2 },
  { name: 'level3', cards: 3 },
  { name: 'level4', cards: 4 },
] as const;

/**
 * The names are keys of the sheet, used both to read the points and to save them. The order
 * matters too: the position plus one is the number in the label.
 */
const missions = [
  { name: 'mission1', picture: NekoSvg.mission1 },
  { name: 'mission2', picture: NekoSvg.mission2 },
  { name: 'mission3', picture: NekoSvg.mission3 },
] as const;

/**
 * The callback's type is taken from the view model's operations, so a change of its signature
 * there shows up here as a type error.
 */
type Props = {
  result: PlayersPlaysState;
  sheet: NekoSyndicatePointPlayerMiniAppState;
} & Pick<ReturnType<typeof NekoSyndicatePointsViewModel.operations>, 'onChangeMission'>;

/**
 * The total in the heading comes from the same function as the one on the player's button in the
 * pager, so the two can't drift apart. It is not added up from the rows below, so a change to a
 * row's factor has to agree with that function.
 */
function NekoPlayer({ result, sheet, onChangeMission }: Props) {
  const { navigator, texts } = useApp();
  return (
    <div className={css.sheet}>
      <div className={css.heading}>
        <PlayerHeading player={result.player} />
        <Typography variant="extrabig" noWrap className={css.total}>
          {texts.replaceText('count_score', '0', NekoSyndicatePointPlayerMiniAppState.total(sheet))}
        </Typography>
      </div>
      <Divider />
      {levels.map(({ name, cards }) => {
        // What was entered for a level is reduced to one number here, and the row multiplies it by
        // 5 minus the number of cards. Level 1 counts four times and level 4 once: a value of 6 on
        // level 2 gives 6 × 3 = 18.
        const value = NekoSyndicatePointLevelMiniAppState.value(sheet[name]);
        return (
          <Row
            key={name}
            label={texts.replaceText('neko_level', '%%NUMBER%%', cards)}
            value={value}
            factor={5 - cards}
            onTap={() => navigator.push(NekoPointsDialog, { resultId: result.id, level: name })}
          >
            {Array.from({ length: cards }, (_, card) => (
              <SvgPictureView key={card} picture={NekoSvg.card} size={24} />
            ))}
          </Row>
        );
      })}
      {missions.map(({ name, picture }, index) => {
        const label = texts.replaceText('neko_mission', '%%NUMBER%%', index + 1);
        // The calculator answers with an object, or with nothing when it is left without a result.
        // The check is on the object and not on its value, so an entered 0 is still saved and can
        // clear a mission.
        const enter = async () => {
          // A mission at 0 opens the calculator with an empty text, so that nobody has to delete a
          // zero before typing.
          const points = await navigator.push(CalculatorDialog, {
            title: label,
            defaultOperator: String(sheet[name] || ''),
          });
          if (points) await onChangeMission(result, name, points.value);
        };
        // Mission points count as they are: with the factor 1 the row shows the same number on
        // both sides of the equals sign.
        return (
          <Row key={name} label={label} value={sheet[name]} factor={1} onTap={enter}>
            <SvgPictureView picture={picture} />
          </Row>
        );
      })}
    </div>
  );
}

type RowProps = {
  label: string;
  value: number;
  /**
   * Multiplies the value for the last column. Above 1 it is shown, as in "5 × 3 = 15"; with 1 only
   * the equals sign stands between the two numbers.
   */
  factor: number;
  onTap: () => void;
  children: ReactNode;
};

/** An entered number and the points that it gives. */
function Row({ label, value, factor, onTap, children }: RowProps) {
  const { texts } = useApp();
  return (
    <ButtonBase aria-label={`${label}: ${value * factor}`} onClick={onTap} className={css.row}>
      <span className={css.pictures}>{children}</span>
      <Typography variant="extrabig" className={css.value}>
        {toBeautifulString(texts, value)}
      </Typography>
      <Typography variant="big" align="left">
        {factor > 1 ? `× ${factor} =` : '='}
      </Typography>
      <Typography variant="extrabig" align="right">
        {value * factor}
      </Typography>
    </ButtonBase>
  );
}
