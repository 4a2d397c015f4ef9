import type { RouteName } from '#/app/routes';
import type { CustomFieldState } from '#/models/custom_field_state';
import type { CustomFieldEntities } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';
import { SharingPreviewItem } from '#/models/sharing_preview_item';
import { LoadCurrentCampaignAction } from '#/store/current_campaign';
import { LoadCurrentChallengeAction } from '#/store/current_challenge';
import { LoadCurrentGameAction, LoadCurrentGameNoLocalAction } from '#/store/current_game';
import { LoadCurrentLeagueAction } from '#/store/current_league';
import {
  LoadCurrentLocationAction,
  LoadCurrentLocationPlayRangeAction,
} from '#/store/current_location';
import { LoadCurrentMettingAction } from '#/store/current_metting';
import { LoadPersonAction } from '#/store/current_person';
import { LoadCurrentPlayAction } from '#/store/current_play';
import {
  LoadCurrentPlayerAction,
  LoadCurrentPlayerOnlyPlaysAction,
  LoadCurrentPlayerPlayRangeAction,
} from '#/store/current_player';
import { LoadPublisherAction } from '#/store/current_publisher';
import { ShowCustomFieldsAction } from '#/store/custom_fields';
import { LoadCurrentBoardGameFileAction } from '#/store/files';
import { LoadCurrentForumAction, LoadCurrentThreadAction } from '#/store/forum';
import { LoadGalleryAction } from '#/store/gallery';
import { ClearNewCampaignAction } from '#/store/new_campaign';
import { ReplaceNewChallengeAction } from '#/store/new_challenge';
import { ClearCustomFieldNewAction, EditCustomFieldNewAction } from '#/store/new_custom_field';
import { ClearNewLeagueAction } from '#/store/new_league';
import { ClearNewMettingAction } from '#/store/new_metting';
import { ClearNewPlayAction } from '#/store/new_play';
import { type Subject, subject } from '#/store/page_store';
import { SharePlayQRCodeAction } from '#/store/share_play';
import { LoadSharingPreviewFilesAction } from '#/store/sharing_preview';

/**
 * The pages that show one item, with the type of that item: opening such a page without it does not compile.
 * Each open page has its own slice of the state (see `PageStore`). A page that is not listed here shares the
 * slice of the page that opened it, as dialogs do.
 */
export const subjects = {
  '/game': subject('currentGame', ({ game, local }: { game: GameState; local: boolean }) =>
    local ? LoadCurrentGameAction(game) : LoadCurrentGameNoLocalAction(game),
  ),

  '/play': subject('currentPlay', LoadCurrentPlayAction),

  /** null stands for the plays of everybody. */
  '/player': subject(
    'currentPlayer',
    (player: PlayerState | null) =>
      player ? LoadCurrentPlayerAction(player) : LoadCurrentPlayerOnlyPlaysAction(),
    LoadCurrentPlayerPlayRangeAction,
  ),

  '/location': subject(
    'currentLocation',
    LoadCurrentLocationAction,
    LoadCurrentLocationPlayRangeAction,
  ),

  '/new-play': subject('newPlay', ClearNewPlayAction),

  '/person': subject('currentPerson', LoadPersonAction),

  '/publisher': subject('currentPublisher', LoadPublisherAction),

  '/challenge': subject('currentChallenge', LoadCurrentChallengeAction),

  /** The caller fills in the form before one of these pages opens. */
  '/new-challenge': subject('newChallenge', ReplaceNewChallengeAction),
  '/new-challenge-template': subject('newChallenge', ReplaceNewChallengeAction),

  '/forums-threads': subject('forum', LoadCurrentForumAction),

  '/forums-articles': subject('forum', LoadCurrentThreadAction),

  '/files': subject('files', LoadCurrentBoardGameFileAction),

  '/sharePlay': subject('sharePlay', SharePlayQRCodeAction),

  '/new-metting': subject('newMetting', ClearNewMettingAction),

  '/new-league': subject<void>('newLeague', ClearNewLeagueAction),

  '/new-campaign': subject<void>('newCampaign', ClearNewCampaignAction),

  '/metting': subject('currentMetting', LoadCurrentMettingAction),

  '/league': subject('currentLeague', LoadCurrentLeagueAction),

  '/campaign': subject('currentCampaign', LoadCurrentCampaignAction),

  /** The kind of fields that are listed first. */
  '/custom-fields': subject('customFields', ShowCustomFieldsAction),

  /** A field that is to be changed, or what a new one is for. */
  '/custom-fields-new': subject(
    'newCustomField',
    (field: CustomFieldState | CustomFieldEntities) =>
      typeof field === 'string'
        ? ClearCustomFieldNewAction(field)
        : EditCustomFieldNewAction(field),
  ),

  '/sharing-preview': subject('sharingPreview', (photos: readonly File[]) =>
    LoadSharingPreviewFilesAction(photos.map(SharingPreviewItem.of)),
  ),

  '/gallery': subject('gallery', LoadGalleryAction),
} as const satisfies Partial<Record<RouteName, Subject<never>>>;

type Subjects = typeof subjects;

/** The arguments that a route needs to be opened. */
export type About<Route extends RouteName> = Route extends keyof Subjects
  ? Parameters<Subjects[Route]['open']>
  : [];
