import {
  type BoardGameCompany,
  type BoardGameCompanyLinks,
  type BoardGameLink,
  linkedThings,
} from '#/models/bgg_board_game/board_game_links';

/** The BGG page of a publisher, kept as BGG answers it. */
export type PublisherState = BoardGameCompany;

export type PublisherLinksState = BoardGameCompanyLinks;

export const PublisherState = {
  fromBoardGameCompany: (company: BoardGameCompany): PublisherState => company,
};

export const PublisherLinksState = {
  all: (links: PublisherLinksState): BoardGameLink[] => linkedThings(links),
};
