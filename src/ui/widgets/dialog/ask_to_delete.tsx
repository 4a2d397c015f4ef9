/*
 * Builds the questions asked before a play, a game or something that plays refer to is deleted,
 * and resolves to true only if the user agrees. The exported functions collect their sentences,
 * some of them after a lookup, and hand them to one private helper that opens the dialog. Nothing
 * is deleted here; that is left to the caller.
 */
import type { App } from '#/app/app';
import { getQuantityPlays } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { red } from '#/res/hues';
import type { LinkToPlays } from '#/services/repositories/repository_counts_service';
import { whenBggFollows } from '#/sync/when_bgg_follows';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';

/** The look of questions before a deletion. */
export const deletion = { icon: 'delete', okLabel: 'delete', color: red[500] } as const;

/**
 * Callers may pass an empty string for a sentence that does not apply. It is filtered out before
 * joining, so no double space appears. An empty name gives the bare title instead of one with a
 * value in it.
 */
async function ask(
  { navigator, texts }: App,
  title: TextKey,
  name: string,
  ...sentences: readonly string[]
): Promise<boolean> {
  const isSure = await navigator.push(SimpleAlertDialog, {
    ...deletion,
    title: name ? texts.withValue(title, name) : texts.text(title),
    message: sentences.filter(Boolean).join(' '),
  });
  // A dialog that ends without an answer counts as a no.
  return isSure ?? false;
}

/** Asks before a deletion. `name` says what goes, or whose it is. */
export const askToDelete = (
  app: App,
  title: TextKey,
  message: TextKey = 'delete_generic_msg',
  name = '',
): Promise<boolean> => ask(app, title, name, app.texts.text(message));

/**
 * The BGG sentence is awaited while the arguments are put together, so the dialog opens only once
 * it is known.
 */
export const askToDeletePlay = async (app: App, { id }: PlayState): Promise<boolean> =>
  ask(
    app,
    'delete_play',
    '',
    app.texts.text('delete_play_msg'),
    await whenBggFollows(app, 'deletedPlay', [id]),
    app.texts.text('delete_generic_msg'),
  );

export const askToDeleteGame = async (app: App, { id, name }: StoredGame): Promise<boolean> =>
  ask(
    app,
    'delete_game',
    name,
    app.texts.text('delete_game_msg'),
    await whenBggFollows(app, 'entry', [id]),
  );

/**
 * Each link has the text keys of its title and message. The satisfies clause makes the compiler
 * reject a new kind of link until it has a question here.
 */
const questions = {
  playerId: ['delete_player', 'delete_player_msg'],
  locationId: ['delete_this_location', 'delete_location_msg'],
  mettingId: ['delete', 'delete_competition_msg'],
  leagueId: ['delete', 'delete_competition_msg'],
  campaignId: ['delete', 'delete_competition_msg'],
} as const satisfies Record<LinkToPlays, readonly [title: TextKey, message: TextKey]>;

/** Asks before something goes that plays name. They stay without it, also on BGG. */
export async function askToDeleteFromPlays(
  app: App,
  link: LinkToPlays,
  { id, name }: Readonly<{ id: number; name: string }>,
): Promise<boolean> {
  const { texts, repository } = app;
  const plays = await repository.countsService.getPlaysNaming(link, id);
  const [title, message] = questions[link];
  // Only a change of player or location is announced for BGG. Other links pass an empty list of
  // ids, so deleting league 1 in the test mentions no BGG although its play has a bggPlayId.
  const isKnownToBgg = link === 'playerId' || link === 'locationId';
  const ids = isKnownToBgg ? plays.map(play => play.id) : [];
  // With no plays the first sentence is empty and drops out in ask; otherwise the placeholder
  // takes the summed quantity of the plays, not the length of the list.
  return ask(
    app,
    title,
    name,
    plays.length > 0 ? texts.replaceText(message, '%%PLAYS%%', getQuantityPlays(plays)) : '',
    await whenBggFollows(app, 'play', ids),
    texts.text('delete_generic_msg'),
  );
}
