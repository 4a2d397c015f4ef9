/*
 * Says for each tab of a game's page which component draws it and, where needed, how to tell that
 * its content is there and how to fetch it. SectionContent looks a tab up here, draws nothing for
 * null, and passes the functions on with the page's model filled in. The content itself stays in
 * the model; the table holds no state. Views from media_sections are imported when they are
 * needed, which keeps their code out of the first load.
 */
import type { ComponentType } from 'react';
import { loadLater } from '#/app/load_later';
import type { Problem } from '#/lists/ask_bgg';
import type { GameTabs } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import {
  CreditsSection,
  DescriptionSection,
  ExpansionsSection,
  MechanicsSection,
  PublishersSection,
} from '#/ui/game_show/bgg_sections';
import { FinalScoringSection } from '#/ui/game_show/final_scoring_section';
import { InfoSection } from '#/ui/game_show/info_section';
import {
  CopiesSection,
  MyImagesSection,
  NotesSection,
  PlaysSection,
} from '#/ui/game_show/own_sections';
import { PublisherSection } from '#/ui/game_show/publisher_section';
import { StatsSection } from '#/ui/game_show/stats_section';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';

export type GameSectionProps = {
  game: GameState;
  model: GameShowModel;
  /** Shows another section. */
  onSelected: (tab: GameTabs) => void;
};

/**
 * A section without isLoaded counts as loaded and is drawn at once. One with isLoaded but without
 * load waits for content that something else brings into the model.
 */
type GameSection = Readonly<{
  View: ComponentType<GameSectionProps>;
  /** For sections that are not loaded with the game: whether the content is there, and how to load it. */
  isLoaded?: (model: GameShowModel) => boolean;
  /**
   * Gives null when it worked, or else the problem that the section shows.
   */
  load?: (model: GameShowModel) => Promise<Problem>;
  /** It changes so often that it is loaded each time. */
  isOld?: boolean;
}>;

/**
 * Four sections draw from the same answer of BGG, so they share one way to load it: once it is
 * there for CREDITS, it is there for MECHANICS too. With satisfies, the parameters get their types
 * while both functions stay known as present.
 */
const ofBoardGameGeek = {
  load: model => model.loadBoardGameGeek(),
  isLoaded: ({ boardGameGeek }) => boardGameGeek !== null,
} satisfies Partial<GameSection>;

/** Every section of a game's page; what few people open is loaded later. */
export const gameSections: Readonly<Record<GameTabs, GameSection | null>> = {
  INFO: { View: InfoSection },

  CREDITS: { View: CreditsSection, ...ofBoardGameGeek },

  EXPANSIONS: {
    View: ExpansionsSection,
    load: model => model.loadExpansions(),
    // Here and below, null means not loaded yet. An empty list counts as loaded, so a game without
    // expansions does not wait forever.
    isLoaded: ({ expansions }) => expansions !== null,
  },

  PUBLISHERS: { View: PublishersSection, ...ofBoardGameGeek },

  MECHANICS: { View: MechanicsSection, ...ofBoardGameGeek },

  DESCRIPTION: { View: DescriptionSection, ...ofBoardGameGeek },

  IMAGES: {
    View: loadLater(() => import('#/ui/game_show/media_sections').then(file => file.ImagesSection)),
    load: model => model.loadPhotos(),
    isLoaded: ({ gamePhotos }) => gamePhotos !== null,
  },

  STATS: { View: StatsSection },

  MY_IMAGES: { View: MyImagesSection, isLoaded: ({ images }) => images !== null },

  PLAYS: { View: PlaysSection, isLoaded: ({ allPlaysOfGame }) => allPlaysOfGame !== null },

  FINAL_SCORING: {
    View: FinalScoringSection,
    isLoaded: ({ finalScoringCategories }) => finalScoringCategories !== null,
  },

  NOTES: { View: NotesSection },

  INFO_PUBLISHER: { View: PublisherSection },

  COPIES: {
    View: CopiesSection,
    load: model => model.loadCopies(),
    isLoaded: ({ copies }) => copies !== null,
    isOld: true,
  },

  FANS_ALSO_LIKE: {
    View: loadLater(() =>
      import('#/ui/game_show/media_sections').then(file => file.FansAlsoLikeSection),
    ),
    load: model => model.loadFansAlsoLike(),
    isLoaded: ({ relatedGames }) => relatedGames !== null,
  },

  FORUMS: {
    View: loadLater(() => import('#/ui/game_show/media_sections').then(file => file.ForumsSection)),
    load: model => model.loadForums(),
    isLoaded: ({ forums }) => forums !== null,
  },

  FILES: {
    View: loadLater(() => import('#/ui/game_show/media_sections').then(file => file.FilesSection)),
    load: model => model.loadFiles(),
    isLoaded: ({ files }) => files !== null,
  },

  MORE_TABS: null,

  VIDEOS: {
    View: loadLater(() => import('#/ui/game_show/media_sections').then(file => file.VideosSection)),
    load: model => model.loadVideos(),
    isLoaded: ({ videos }) => videos !== null,
  },
};
