/*
 * Builds the list of facts about a game out of blocks that appear or not by what the model says of
 * it: whether it has a BGG id, whether the user is logged in and whether the game is local. The
 * blocks hold no state of their own; they read the game and the model and hand changes to the
 * model. Where a `Fact` edits something, its tap handler receives a `save` function and passes it
 * the promise of the change. Dialogs are awaited before `save` is called, so a cancelled dialog
 * starts no saving. Other facts just lead to another section through `onSelected`.
 */
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar, showSnackbar } from '#/app/feedback';
import { toDecimalText } from '#/extensions/double';
import { toBeautifulString } from '#/extensions/int';
import { getQuantityPlays } from '#/extensions/list';
import { collectionStatuses, type EditCollection, eachStatus } from '#/models/edit_collection';
import { sendAdClicked } from '#/modules/analytics';
import { ResIcons } from '#/res/res_icons';
import { BggFigures, GameFacts } from '#/ui/game_show/box_facts';
import { Fact } from '#/ui/game_show/fact';
import css from '#/ui/game_show/info_section.module.css';
import { PublisherBanner } from '#/ui/game_show/publisher_section';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { getStatusText } from '#/ui/game_show/viewmodels/game_facts';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { askIfReturned } from '#/ui/widgets/games/ask_if_returned';
import { EditCollectionDialog } from '#/ui/widgets/games/edit_collection_dialog';
import { ScoreRule } from '#/ui/widgets/games/score_rule';
import { EditDoubleDialog } from '#/ui/widgets/inputs/edit_double_dialog';
import { OwnFields } from '#/ui/widgets/inputs/own_fields';
import { TagsRow } from '#/ui/widgets/inputs/tags_row';

/** All facts about a game: first what the user has to do with it, then the game itself. */
export const InfoSection = (props: GameSectionProps) => (
  <List>
    <PublisherBanner {...props} />
    <Offer {...props} />
    {props.model.hasBGGId && props.model.logged && <Opinion {...props} />}
    {props.model.local && <Ownership {...props} />}
    {props.model.hasBGGId && <BggFigures {...props} />}
    <GameFacts {...props} />
    {props.model.local && <Settings {...props} />}
  </List>
);

/** A shop's offer, for those who have not got the game. */
function Offer({ model: { ad, local } }: GameSectionProps) {
  const app = useApp();
  // Needs both an advertisement and a game that is not local, so a game in the collection shows no
  // offer even if the model has one.
  if (!ad || local) return null;
  // The click is reported before the shop's page is launched.
  const open = () => {
    sendAdClicked(app.platform.analytics, ad.shop, ad.name);
    launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <li className={css.offer}>
      <Button variant="contained" onClick={open}>
        {app.texts.text('buy')}
      </Button>
    </li>
  );
}

/** The user's rating and notes, which are sent to BGG. */
function Opinion({ game, model }: GameSectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  const { numFans, fanId, myRating } = game;
  // Two empty values must be kept apart here. An unrated game, with 0 or null, opens the dialog
  // with an empty field. Emptying the field gives 0, which is sent on to remove the rating, while
  // null means that the dialog was closed and nothing changes. A rating of 7.5 lies within the
  // range of 1 to 10 and is sent as it is.
  const rate = async (save: (saving: Promise<unknown>) => Promise<void>) => {
    const rating = await navigator.push(EditDoubleDialog, {
      label: texts.text('my_rating_bgg'),
      value: myRating || null,
      range: [1, 10],
      emptied: 0,
    });
    if (rating === null) return;
    // The promise is kept in a variable because it is used twice: `save` waits for it, and
    // afterwards its result tells whether BGG took the rating. Calling the model again for the
    // result would send the rating twice.
    const rated = model.updateMyRating(rating);
    await save(rated);
    if (!(await rated)) showSnackbar(app, texts.text('bgg_no_answer'), { error: true });
    else if (rating && !model.local) showSnackbar(app, texts.text('rated_game_added_msg'));
  };
  return (
    <>
      <Fact
        icon={fanId ? 'favorite' : 'favorite_border'}
        openIcon={null}
        onTap={async save => {
          // Started once and awaited twice, as with the rating. Here the result is the other way
          // round: a truthy value is the key of an error text, and an empty result means success.
          const toggling = model.toggleFan();
          await save(toggling);
          const problem = await toggling;
          if (problem) showSnackbar(app, texts.text(problem), { error: true });
        }}
        detail={texts.text(fanId ? 'you_are_fan' : 'click_to_be_fan')}
      >
        {texts.replaceText('fans', '0', numFans === null ? '–' : toBeautifulString(texts, numFans))}
      </Fact>
      <Fact icon="star_half" onTap={rate}>
        {myRating
          ? texts.withValue('my_rating_bgg', toDecimalText(texts, myRating))
          : texts.text('no_rating_bgg')}
      </Fact>
    </>
  );
}

/** How the game belongs to the collection, and how often it came to the table. */
function Ownership({ game, model, onSelected }: GameSectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  // The row for copies needs a visible game with more than one copy; a single copy gets no row.
  const { visible, copies } = game;
  return (
    <>
      <Fact
        icon="book"
        onTap={async save => {
          // A priority of 0 or null becomes 3, so the dialog starts with a usable value. The game
          // itself is not changed, as the dialog gets a spread copy.
          const wishlistpriority = game.wishlistpriority || 3;
          const edited = await navigator.push(EditCollectionDialog, {
            collection: { ...game, wishlistpriority },
          });
          // The dialog was given the whole game, so its answer is cut down to the statuses and the
          // priority. Passing it on uncut would hand the model every other field of the game as
          // well, as it was when the dialog opened.
          if (edited) await save(model.updateCollection(statusOnly(edited)));
        }}
      >
        {getStatusText(texts, game)}
      </Fact>
      {/* A game that was added by name has no status yet, and only what is owned can be lent. */}
      {collectionStatuses.every(status => !game[status]) && (
        <Fact
          icon="add"
          openIcon={null}
          onTap={save =>
            save(
              model.updateCollection({
                ...eachStatus(status => status === 'own'),
                wishlistpriority: game.wishlistpriority || 3,
              }),
            )
          }
        >
          {texts.text('i_own_this_game')}
        </Fact>
      )}
      {model.borrower !== null && (
        <Fact
          icon="folder_open"
          onTap={async save => {
            // The loan ends only after the user has confirmed that the game came back. The row
            // itself depends on `borrower` being other than null, so an empty name would still
            // show it.
            if (await askIfReturned(app, game)) await save(model.endLoan());
          }}
        >
          {texts.replaceText('game_lent_to', '%name%', model.borrower)}
        </Fact>
      )}
      <Fact icon={ResIcons.plays} onTap={() => onSelected('PLAYS')}>
        {texts.replaceText(
          'count_plays',
          '0',
          model.allPlaysOfGame ? getQuantityPlays(model.plays) : '–',
        )}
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
  ...eachStatus(status => edited[status]),
  wishlistpriority: edited.wishlistpriority,
});

/** The user's settings for the game. They stay on this device. */
function Settings({ game, model }: GameSectionProps) {
  // These three inputs have no dialog or error message here: each gives its new value straight to
  // a method of the model.
  const { calculateWinner, tags } = game;
  return (
    <>
      <ScoreRule calculateWinner={calculateWinner} onChanged={model.updateCalculateWinner} />
      <TagsRow tags={tags} known={model.tags} onChanged={model.updateTags} />
      <OwnFields moreFor="GAME" fields={model.extraData} onChanged={model.saveCustomData} />
    </>
  );
}
