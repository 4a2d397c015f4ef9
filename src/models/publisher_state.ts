import type {
  BoardGameCompany,
  BoardGameCompanyLinks,
} from '#/models/bgg_board_game/board_game_links';

/** The BGG page of a publisher, kept as BGG answers it. */
export type PublisherState = BoardGameCompany;

export type PublisherLinksState = BoardGameCompanyLinks;
