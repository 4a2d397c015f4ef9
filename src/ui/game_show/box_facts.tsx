/*
 * Draws a game's facts as rows: ratings, rank and weight from BGG, then the facts of the box. The
 * main lines come from the stored game and show at once, while the small lines are mostly added
 * from BGG's answer. For a game entered by hand, a tap opens a dialog, and its result goes to a
 * model update whose outcome is passed to save. A dialog left without a result changes nothing.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { getTitleByName } from '#/extensions/bgg_ranking_games';
import { toDecimalText } from '#/extensions/double';
import { toBeautifulString } from '#/extensions/int';
import { asRange } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import { GameState } from '#/models/game_state';
import { PlayState } from '#/models/play_state';
import { getInfoGameLength } from '#/statistics/play_lengths';
import css from '#/ui/game_show/box_facts.module.css';
import { Fact } from '#/ui/game_show/fact';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { getWeightClass } from '#/ui/game_show/viewmodels/game_facts';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditListTextDialog } from '#/ui/widgets/inputs/edit_list_text_dialog';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { EditTwoNumbersDialog } from '#/ui/widgets/inputs/edit_two_numbers_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

/** Ratings and weight from BGG's users. Details follow when BGG has answered. */
export function BggFigures({ game, model: { boardGameGeek: found } }: GameSectionProps) {
  const { texts } = useApp();
  const theme = useTheme();
  const { average, averageweight, rankBoardgame } = game;
  // The loose comparison catches null and undefined but lets 0 through, so a game without comments
  // shows a count of 0. The nulls are filtered out before the texts are joined.
  const count = (key: TextKey, number: number | null | undefined) =>
    number == null ? null : texts.replaceText(key, '0', toBeautifulString(texts, number));
  // The rank named boardgame is left out because the row's main line shows the overall rank
  // already.
  const otherRanks = found?.ranks.filter(({ name }) => name !== 'boardgame') ?? [];
  // An average or weight of 0 counts as unknown and shows a dash. The weight then also loses its
  // "/5" and its label, as there is no class to name.
  return (
    <>
      <Fact
        icon="emoji_events"
        detail={[
          count('count_ratings', found?.usersRated),
          count('count_comments', found?.numComment),
        ]
          .filter(Boolean)
          .join(' · ')}
      >
        {texts.withValue('average', average ? toDecimalText(texts, average) : '–')}
      </Fact>
      <Fact
        icon="trending_up"
        detail={otherRanks
          .map(({ name, friendlyName, value }) => {
            // Ranks without a title of our own fall back to the name that BGG sends.
            const title = getTitleByName(name);
            return title ? texts.withValue(title, value) : `${friendlyName}: ${value}`;
          })
          .join('\n')}
      >
        {texts.withValue('rank', rankBoardgame || '–')}
      </Fact>
      <Fact icon="fitness_center" detail={count('count_votes', found?.numWeights)}>
        <span className={css.weight}>
          {texts.withValue(
            'weight',
            averageweight ? `${toDecimalText(texts, averageweight)}/5` : '–',
          )}
          {averageweight ? (
            <Label color={GameState.getMutedColorByTheme(game, theme)} nano>
              {texts.text(getWeightClass(averageweight))}
            </Label>
          ) : null}
        </span>
      </Fact>
    </>
  );
}

/** The facts printed on the box. If the game was entered by hand, they can be changed. */
export function GameFacts({ game, model }: GameSectionProps) {
  const { navigator, texts } = useApp();
  const { boardGameGeek: found, local, hasBGGId, plays } = model;
  // Both conditions are needed: a game with a BGG id is not editable even when it is kept locally.
  // When this is false, onTap becomes false as well, and Fact turns that into a row without a tap.
  const editable = local && !hasBGGId;
  const { minPlayers, maxPlayers, minPlayTime, maxPlayTime, yearPublished, minAge, artists } = game;
  // Stays empty until BGG has answered, and the row then has no small line. The same goes for the
  // age below.
  const recommended = found && BoardGame.calculatePlayersRecommended(found);
  const age = found && BoardGame.calculateAgeRecommended(found);
  // The statistics need the number of players on each play, so it is added to a copy and the
  // model's plays stay unchanged.
  const lengths = getInfoGameLength(
    plays.map(play => ({ ...play, countPlayers: PlayState.countPlayers(play) })),
  );

  // Unknown limits start at 0 in the dialog. The result is a pair that callers spread into the
  // update, so 2 and 4 become updatePlayers(2, 4).
  const askForRange = (title: TextKey, min: number | null, max: number | null) =>
    navigator.push(EditTwoNumbersDialog, {
      title: texts.text(title),
      labels: [texts.text('min'), texts.text('max')],
      values: [min ?? 0, max ?? 0],
    });
  // Both null and 0 count as unknown and give the label with a dash. That is why callers write
  // maxPlayers && ...: an empty maximum passes through to the dash instead of being formatted as a
  // range.
  const tell = (text: TextKey, label: TextKey, value: string | number | null) =>
    value ? texts.replaceText(text, '0', value) : texts.withValue(label, '–');
  // A stored 0 stands for unknown, so || null opens the field without a number.
  const askForNumber = (label: TextKey, value: number | null) =>
    navigator.push(EditNumberDialog, {
      label: texts.text(label),
      value: value || null,
      emptied: 0,
    });

  // The line of recommended players depends on the second list: if that is empty nothing shows,
  // and "best" is added only when the first list has entries. The average length of the user's
  // plays is cut, not rounded: 200 minutes over 3 plays give 66.
  return (
    <>
      <Fact
        icon="supervisor_account"
        detail={
          recommended &&
          recommended.second.length > 0 &&
          [
            recommended.first.length > 0 && texts.withValue('best', asRange(recommended.first)),
            texts.withValue('good', asRange(recommended.second)),
          ]
            .filter(Boolean)
            .join(' · ')
        }
        onTap={
          editable &&
          (async save => {
            const range = await askForRange('players_number', minPlayers, maxPlayers);
            // Both ends are saved in one update, and only if the dialog returned a range.
            if (range) await save(model.updatePlayers(...range));
          })
        }
      >
        {tell(
          'count_players',
          'players_number',
          maxPlayers && GameState.getHumanFriendlyPlayers(game),
        )}
      </Fact>
      <Fact
        icon="timer"
        onTap={
          editable &&
          (async save => {
            const range = await askForRange('time', minPlayTime, maxPlayTime);
            if (range) await save(model.updatePlayTime(...range));
          })
        }
      >
        {tell('number_mins', 'time', maxPlayTime && GameState.getHumanFriendlyTime(game))}
      </Fact>
      {local && lengths.length > 0 && (
        <li className={css.lengths}>
          <Typography variant="small">{texts.text('time_avg_your_plays')}</Typography>
          {lengths.map(({ numPlayers, totalLength, gamesWithLength }) => (
            <Typography key={numPlayers} variant="small" component="div" className={css.length}>
              <Icon name="supervisor_account" size={18} />
              <span className={css.players}>
                {texts.replaceText('count_players', '0', numPlayers)}
              </span>
              <b>
                {texts.replaceText('number_mins', '0', Math.trunc(totalLength / gamesWithLength))}
              </b>
              ({texts.replaceText('count_plays', '0', gamesWithLength)})
            </Typography>
          ))}
        </li>
      )}
      <Fact
        icon="account_box"
        detail={age && texts.withValue('community', `${age}+`)}
        onTap={
          editable &&
          (async save => {
            const number = await askForNumber('age', minAge);
            // Compared with null and not just tested for truth, because 0 is a valid result that
            // sets the age back to unknown. The year below follows the same rule.
            if (number !== null) await save(model.updateAge(number));
          })
        }
      >
        {tell('number_age', 'age', minAge)}
      </Fact>
      <Fact
        icon="calendar_today"
        onTap={
          editable &&
          (async save => {
            const number = await askForNumber('year', yearPublished);
            if (number !== null) await save(model.updateYear(number));
          })
        }
      >
        {tell('number_year', 'year', yearPublished)}
      </Fact>
      <Fact
        icon="brush"
        detail={texts.text('artists')}
        onTap={
          editable &&
          (async save => {
            // The artists are stored as one text with commas. "Ann, Bob," splits into Ann, Bob and
            // an empty name, which the filter drops; a missing text gives an empty list in the
            // same way.
            const names = (artists ?? '').split(',').map(name => name.trim());
            const edited = await navigator.push(EditListTextDialog, {
              title: texts.text('artists'),
              items: names.filter(Boolean),
            });
            // An empty array is truthy, so removing all the names is saved too.
            if (edited) await save(model.updateArtists(edited));
          })
        }
      >
        {noInfoIfIsEmpty(texts, artists ?? '')}
      </Fact>
    </>
  );
}
