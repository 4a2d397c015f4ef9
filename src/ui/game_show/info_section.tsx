import { Box, Button, List, Typography, useTheme } from '@mui/material';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar, showGenericErrorSnackbar } from '#/app/feedback';
import { sendAdClicked } from '#/extensions/analytics';
import { toBeautifulString as toShortDecimal } from '#/extensions/double';
import { toBeautifulString } from '#/extensions/int';
import { asRange, getQuantityPlays } from '#/extensions/list';
import { getInfoGameLength } from '#/extensions/play_lengths';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import type { EditCollection } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { ResIcons } from '#/res/res_icons';
import { Fact } from '#/ui/game_show/fact';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { getStatusText, getWeightClass } from '#/ui/game_show/viewmodels/game_facts';
import { CustomFieldRow } from '#/ui/widgets/custom_field_row';
import { EditCollectionDialog } from '#/ui/widgets/dialog/edit_collection_dialog';
import { EditDoubleDialog } from '#/ui/widgets/dialog/edit_double_dialog';
import { EditListTextDialog } from '#/ui/widgets/dialog/edit_list_text_dialog';
import { EditNumberDialog } from '#/ui/widgets/dialog/edit_number_dialog';
import { EditTwoNumbersDialog } from '#/ui/widgets/dialog/edit_two_numbers_dialog';
import { TagsDialog } from '#/ui/widgets/dialog/tags_dialog';
import { Icon } from '#/ui/widgets/icon';
import { Label } from '#/ui/widgets/label';

/** All facts about a game: first what the user has to do with it, then the game itself. */
export const InfoSection = (props: GameSectionProps) => (
  <List>
    <Offer {...props} />
    {props.model.hasBGGId && props.model.logged && <Opinion {...props} />}
    {props.model.local && <Ownership {...props} />}
    {props.model.hasBGGId && <BggFigures {...props} />}
    <GameFacts {...props} />
    {props.model.local && <Settings {...props} />}
  </List>
);

/** Somebody who has the game needs no offer. */
function Offer({ model: { ad, local } }: GameSectionProps) {
  const app = useApp();
  if (!ad || local) return null;
  const open = () => {
    sendAdClicked(app.platform.analytics, ad.shop, ad.name);
    launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <Box component="li" sx={{ display: 'grid', justifyContent: 'center', p: 1 }}>
      <Button variant="contained" onClick={open} sx={{ minHeight: 48, px: 4 }}>
        {app.texts.text('buy')}
      </Button>
    </Box>
  );
}

/** What the user tells BGG about the game. */
function Opinion({ game, model }: GameSectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  const { numFans, fanId, myRating } = game;
  return (
    <>
      <Fact
        icon={fanId ? 'favorite' : 'favorite_border'}
        openIcon={null}
        onTap={async save => {
          const toggling = model.toggleFan();
          await save(toggling);
          if (!(await toggling)) showGenericErrorSnackbar(app);
        }}
        detail={texts.text(fanId ? 'you_are_fan' : 'click_to_be_fan')}
      >
        {numFans === null ? '–' : toBeautifulString(texts, numFans)} {texts.text('fans')}
      </Fact>
      {model.local && (
        <Fact
          icon="star_half"
          onTap={async save => {
            const label = texts.text('my_rating_bgg');
            const dialog = <EditDoubleDialog label={label} value={myRating || null} />;
            const rating = await navigator.push<number>(dialog);
            if (rating !== null) await save(model.updateMyRating(rating));
          }}
        >
          {myRating
            ? `${texts.text('my_rating_bgg')}: ${toShortDecimal(myRating)}`
            : texts.text('no_rating_bgg')}
        </Fact>
      )}
    </>
  );
}

/** How the game belongs to the collection, and how often it came to the table. */
function Ownership({ game, model, onSelected }: GameSectionProps) {
  const { navigator, texts } = useApp();
  const { visible, copies } = game;
  return (
    <>
      <Fact
        icon="book"
        onTap={async save => {
          const wishlistpriority = game.wishlistpriority || 3;
          const dialog = <EditCollectionDialog collection={{ ...game, wishlistpriority }} />;
          const edited = await navigator.push<EditCollection>(dialog);
          if (edited) await save(model.updateCollection(statusOnly(edited)));
        }}
      >
        {getStatusText(texts, game)}
      </Fact>
      <Fact icon={ResIcons.plays} onTap={() => onSelected('PLAYS')}>
        {texts.replaceText('count_plays', '0', getQuantityPlays(model.plays))}
      </Fact>
      {visible && copies > 1 && (
        <Fact icon="control_point_duplicate" onTap={() => onSelected('COPIES')}>
          {texts.replaceText('count_copies', '0', copies)}
        </Fact>
      )}
    </>
  );
}

/** The dialog gives back all it was given, which here is the whole game. */
const statusOnly = (edited: EditCollection): EditCollection => ({
  own: edited.own,
  prevowned: edited.prevowned,
  fortrade: edited.fortrade,
  want: edited.want,
  wanttoplay: edited.wanttoplay,
  wanttobuy: edited.wanttobuy,
  wishlist: edited.wishlist,
  preordered: edited.preordered,
  wishlistpriority: edited.wishlistpriority,
});

/** What all users of BGG think together. Details follow when BGG has answered. */
function BggFigures({ game, model: { boardGameGeek: found } }: GameSectionProps) {
  const { texts } = useApp();
  const theme = useTheme();
  const { average, averageweight, rankBoardgame } = game;
  const count = (key: TextKey, number: number | null | undefined) =>
    number == null ? null : texts.replaceText(key, '0', toBeautifulString(texts, number));
  const otherRanks = found?.ranks.filter(({ name }) => name !== 'boardgame') ?? [];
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
        {texts.text('average')}: {average ? average.toFixed(2) : '–'}
      </Fact>
      <Fact
        icon="trending_up"
        detail={otherRanks.map(({ friendlyName, value }) => `${friendlyName}: ${value}`).join('\n')}
      >
        {texts.text('rank')}: {rankBoardgame || '–'}
      </Fact>
      <Fact icon="fitness_center" detail={count('count_votes', found?.numWeights)}>
        <Box component="span" sx={{ display: 'flex', alignItems: 'center', gap: 1 }}>
          {texts.text('weight')}: {averageweight ? `${toShortDecimal(averageweight)}/5` : '–'}
          {averageweight ? (
            <Label color={GameState.getMutedColorByTheme(game, theme)} nano>
              {texts.text(getWeightClass(averageweight))}
            </Label>
          ) : null}
        </Box>
      </Fact>
    </>
  );
}

/** What stands on the box. Those of a game that was entered by hand can be changed. */
function GameFacts({ game, model }: GameSectionProps) {
  const { navigator, texts } = useApp();
  const { boardGameGeek: found, local, hasBGGId, plays } = model;
  const editable = local && !hasBGGId;
  const { minPlayers, maxPlayers, minPlayTime, maxPlayTime, yearPublished, minAge, artists } = game;
  const recommended = found && BoardGame.calculatePlayersRecommended(found);
  const age = found && BoardGame.calculateAgeRecommended(found);
  const lengths = getInfoGameLength(
    plays.map(play => ({ ...play, countPlayers: play.players.length })),
  );

  const askForRange = (min: number | null, max: number | null) =>
    navigator.push<readonly [number, number]>(
      <EditTwoNumbersDialog
        labels={[texts.text('min'), texts.text('max')]}
        values={[min ?? 0, max ?? 0]}
      />,
    );
  const askForNumber = (label: TextKey, value: number | null) =>
    navigator.push<number>(<EditNumberDialog label={texts.text(label)} value={value} />);

  return (
    <>
      <Fact
        icon="supervisor_account"
        detail={
          recommended &&
          recommended.second.length > 0 &&
          [
            recommended.first.length > 0 && `${texts.text('best')}: ${asRange(recommended.first)}`,
            `${texts.text('good')}: ${asRange(recommended.second)}`,
          ]
            .filter(Boolean)
            .join(' · ')
        }
        onTap={
          editable &&
          (async save => {
            const range = await askForRange(minPlayers, maxPlayers);
            if (range) await save(model.updatePlayers(...range));
          })
        }
      >
        {texts.replaceText('number_players', '0', GameState.getHumanFriendlyPlayers(game))}
      </Fact>
      <Fact
        icon="timer"
        onTap={
          editable &&
          (async save => {
            const range = await askForRange(minPlayTime, maxPlayTime);
            if (range) await save(model.updatePlayTime(...range));
          })
        }
      >
        {texts.replaceText('number_mins', '0', GameState.getHumanFriendlyTime(game))}
      </Fact>
      {local && lengths.length > 0 && (
        <Box component="li" sx={{ pl: 7.25, pr: 2, pb: 1, color: 'text.secondary' }}>
          <Typography variant="small">{texts.text('time_avg_your_plays')}</Typography>
          {lengths.map(({ numPlayers, totalLength, gamesWithLength }) => (
            <Typography
              key={numPlayers}
              variant="small"
              component="div"
              sx={{ display: 'flex', alignItems: 'center', gap: 0.75 }}
            >
              <Icon name="supervisor_account" size={18} />
              <span style={{ minWidth: 90 }}>
                {texts.replaceText('count_players', '0', numPlayers)}
              </span>
              <b>
                {texts.replaceText('number_mins', '0', Math.trunc(totalLength / gamesWithLength))}
              </b>
              ({texts.replaceText('count_plays', '0', gamesWithLength)})
            </Typography>
          ))}
        </Box>
      )}
      <Fact
        icon="account_box"
        detail={age && `${texts.text('community')}: ${age}+`}
        onTap={
          editable &&
          (async save => {
            const number = await askForNumber('age', minAge);
            if (number !== null) await save(model.updateAge(number));
          })
        }
      >
        {texts.replaceText('number_age', '0', minAge ?? 0)}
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
        {texts.replaceText('number_year', '0', yearPublished || '–')}
      </Fact>
      <Fact
        icon="brush"
        detail={texts.text('artists')}
        onTap={
          editable &&
          (async save => {
            const names = (artists ?? '').split(',').map(name => name.trim());
            const dialog = <EditListTextDialog items={names.filter(Boolean)} />;
            const edited = await navigator.push<readonly string[]>(dialog);
            if (edited) await save(model.updateArtists(edited));
          })
        }
      >
        {noInfoIfIsEmpty(texts, artists ?? '')}
      </Fact>
    </>
  );
}

/** What the user has decided about the game here. */
function Settings({ game, model }: GameSectionProps) {
  const { navigator, texts } = useApp();
  const { palette } = useTheme();
  const { calculateWinner, tags } = game;
  const highest = calculateWinner === 'HIGHER_SCORES';
  return (
    <>
      <Fact
        icon="score"
        openIcon="swap_horiz"
        onTap={save =>
          save(model.updateCalculateWinner(highest ? 'LOWER_SCORES' : 'HIGHER_SCORES'))
        }
      >
        {texts.text(highest ? 'higher_scores' : 'lower_scores')}
      </Fact>
      <Fact
        icon="tag"
        onTap={async save => {
          const knownTags = model.tags.map(({ name }) => name);
          const dialog = <TagsDialog tags={tags} knownTags={knownTags} />;
          const chosen = await navigator.push<readonly string[]>(dialog);
          if (chosen) await save(model.updateTags(chosen));
        }}
      >
        {tags.length === 0 ? (
          texts.text('no_tags')
        ) : (
          <Box component="span" sx={{ display: 'flex', flexWrap: 'wrap', gap: 0.5 }}>
            {tags.map(tag => (
              <Label key={tag} color={palette.primary.main}>
                {tag}
              </Label>
            ))}
          </Box>
        )}
      </Fact>
      {model.extraData.length > 0 && (
        <li>
          <Typography variant="dashboardTitle" component="h2" sx={{ px: 2, pt: 2, pb: 1, m: 0 }}>
            {texts.text('custom_fields')}
          </Typography>
          {model.extraData.map(data => (
            <CustomFieldRow key={data.fieldId} data={data} onChanged={model.saveCustomData} />
          ))}
        </li>
      )}
    </>
  );
}
