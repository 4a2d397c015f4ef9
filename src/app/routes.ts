/*
 * Maps route names to React components, so that opening a page comes down to a lookup in one
 * object. `Page` in the stack view takes `routes[route]` and draws it without props, so a screen
 * has to get what it shows from context or from the store. `MainScreen` is imported directly and
 * therefore ready for the first drawing, while the others go through `loadLater` with a dynamic
 * import, whose literal path lets the bundler split them off. The object is built once, when the
 * module loads: a component made anew during drawing would be a different type to React and lose
 * its state.
 */
import type { ComponentType } from 'react';
import { loadLater } from '#/app/load_later';
import { MainScreen } from '#/ui/main/main_screen';

/** Every page by its route. All but the first are loaded when they are first opened. */
export const routes = {
  '/': MainScreen,

  '/game': loadLater(() =>
    import('#/ui/game_show/game_show_screen').then(file => file.GameShowScreen),
  ),

  '/play': loadLater(() =>
    import('#/ui/plays_show/play_show_screen').then(file => file.PlayShowScreen),
  ),

  '/player': loadLater(() =>
    import('#/ui/player_show/player_show_screen').then(file => file.PlayerShowScreen),
  ),

  '/location': loadLater(() =>
    import('#/ui/location_show/location_show_screen').then(file => file.LocationShowScreen),
  ),

  '/new-play': loadLater(() =>
    import('#/ui/plays_new/plays_new_screen').then(file => file.PlaysNewScreen),
  ),

  '/preferences': loadLater(() =>
    import('#/ui/preferences/preferences_screen').then(file => file.PreferencesScreen),
  ),

  '/gallery': loadLater(() =>
    import('#/ui/gallery/gallery_screen').then(file => file.GalleryScreen),
  ),

  '/sharePlay': loadLater(() =>
    import('#/ui/share_play/share_play_screen').then(file => file.SharePlayScreen),
  ),

  '/dev': loadLater(() => import('#/ui/preferences/dev_screen').then(file => file.DevScreen)),

  '/about': loadLater(() => import('#/ui/preferences/about_screen').then(file => file.AboutScreen)),

  '/final-scoring': loadLater(() =>
    import('#/ui/final_scoring/final_scoring_screen').then(file => file.FinalScoringScreen),
  ),

  '/new-challenge': loadLater(() =>
    import('#/ui/challenges/challenges_new_screen').then(file => file.ChallengesNewScreen),
  ),

  '/challenge': loadLater(() =>
    import('#/ui/challenges/challenge_show_screen').then(file => file.ChallengeShowScreen),
  ),

  '/person': loadLater(() =>
    import('#/ui/credits/person_show_screen').then(file => file.PersonShowScreen),
  ),

  '/publisher': loadLater(() =>
    import('#/ui/credits/publisher_show_screen').then(file => file.PublisherShowScreen),
  ),

  '/preferences-bgg': loadLater(() =>
    import('#/ui/preferences/bgg_preferences_screen').then(file => file.BGGPreferencesScreen),
  ),

  '/preferences-backup': loadLater(() =>
    import('#/ui/preferences/backup_preferences_screen').then(file => file.BackupPreferencesScreen),
  ),

  '/preferences-customization': loadLater(() =>
    import('#/ui/preferences/customization_preferences_screen').then(
      file => file.CustomizationPreferencesScreen,
    ),
  ),

  '/preferences-order-sections': loadLater(() =>
    import('#/ui/preferences/order_sections_preferences_screen').then(
      file => file.OrderSectionsPreferencesScreen,
    ),
  ),

  '/preferences-order-games': loadLater(() =>
    import('#/ui/preferences/order_sections_games_preferences_screen').then(
      file => file.OrderSectionsGamesPreferencesScreen,
    ),
  ),

  '/preferences-order-dashboard': loadLater(() =>
    import('#/ui/preferences/order_dashboard_preferences_screen').then(
      file => file.OrderDashboardPreferencesScreen,
    ),
  ),

  '/preferences-database': loadLater(() =>
    import('#/ui/preferences/database_preferences_screen').then(
      file => file.DatabasePreferencesScreen,
    ),
  ),

  '/new-challenge-template': loadLater(() =>
    import('#/ui/challenges/challenges_new_template_screen').then(
      file => file.ChallengesNewTemplateScreen,
    ),
  ),

  '/new-metting': loadLater(() =>
    import('#/ui/mettings/mettings_new_screen').then(file => file.MettingsNewScreen),
  ),

  '/metting': loadLater(() =>
    import('#/ui/mettings/metting_show_screen').then(file => file.MettingShowScreen),
  ),

  '/new-league': loadLater(() =>
    import('#/ui/leagues/leagues_new_screen').then(file => file.LeaguesNewScreen),
  ),

  '/league': loadLater(() =>
    import('#/ui/leagues/league_show_screen').then(file => file.LeagueShowScreen),
  ),

  '/forums-threads': loadLater(() =>
    import('#/ui/forums/forum_show_screen').then(file => file.ForumShowScreen),
  ),

  '/forums-articles': loadLater(() =>
    import('#/ui/forums/articles_show_screen').then(file => file.ArticlesShowScreen),
  ),

  '/files': loadLater(() =>
    import('#/ui/files/files_show_screen').then(file => file.FilesShowScreen),
  ),

  '/image-ranking': loadLater(() =>
    import('#/ui/image_ranking/image_ranking_show_screen').then(
      file => file.ImageRankingShowScreen,
    ),
  ),

  '/custom-fields': loadLater(() =>
    import('#/ui/custom_fields/custom_fields_screen').then(file => file.CustomFieldsScreen),
  ),

  '/custom-fields-new': loadLater(() =>
    import('#/ui/custom_fields/custom_fields_new_screen').then(file => file.CustomFieldsNewScreen),
  ),

  '/sharing-preview': loadLater(() =>
    import('#/ui/sharing_preview/sharing_media_preview_screen').then(
      file => file.SharingMediaPreviewScreen,
    ),
  ),

  '/new-campaign': loadLater(() =>
    import('#/ui/campaigns/campaigns_new_screen').then(file => file.CampaignsNewScreen),
  ),

  '/campaign': loadLater(() =>
    import('#/ui/campaigns/campaign_show_screen').then(file => file.CampaignShowScreen),
  ),

  '/gallery-list': loadLater(() =>
    import('#/ui/downloads/downloads_screen').then(file => file.DownloadsScreen),
  ),

  '/apps-ai': loadLater(() =>
    import('#/ui/assistants/apps_ai_screen').then(file => file.AppsAIScreen),
  ),

  '/rules-ai': loadLater(() =>
    import('#/ui/assistants/rules_screen').then(file => file.RulesScreen),
  ),

  '/mini-apps': loadLater(() =>
    import('#/ui/mini_apps/mini_apps_main_screen').then(file => file.MiniAppsMainScreen),
  ),

  '/mini-apps-austria-cards': loadLater(() =>
    import('#/ui/mini_apps/austria_hotel_cards_screen').then(file => file.AustriaHotelCardsScreen),
  ),

  '/mini-apps-odin-cards': loadLater(() =>
    import('#/ui/mini_apps/fest_for_odin_cards_screen').then(file => file.FestForOdinCardsScreen),
  ),

  '/mini-apps-points': loadLater(() =>
    import('#/ui/mini_apps/points_screen').then(file => file.PointsScreen),
  ),

  '/mini-apps-life-points': loadLater(() =>
    import('#/ui/mini_apps/life_points_screen').then(file => file.LifePointsScreen),
  ),

  '/mini-apps-nek_syndicate-points': loadLater(() =>
    import('#/ui/mini_apps/neko_syndicate_points_screen').then(
      file => file.NekoSyndicatePointsScreen,
    ),
  ),

  '/mini-apps-countdown': loadLater(() =>
    import('#/ui/mini_apps/countdown_screen').then(file => file.CountdownScreen),
  ),

  '/only-in-play-mini-app': loadLater(() =>
    import('#/ui/mini_apps/only_in_play_screen').then(file => file.OnlyInPlayScreen),
  ),
} as const satisfies Record<string, ComponentType>;

/**
 * The union of the literal keys above. It stays that narrow because `routes` is checked with
 * `satisfies`: annotated as `Record<string, ComponentType>`, it would give plain `string` here,
 * and a misspelt route would compile. `subjects` is checked against this type, so renaming a key
 * here without renaming it there is a compile error. A route that is new here and has no entry
 * there still compiles; it opens without arguments, as `About<'/about'>` is `[]`, whereas
 * `About<'/game'>` takes the game and the `local` flag.
 */
export type RouteName = keyof typeof routes;
