import {
  type BoardGameLink,
  type BoardGamePerson,
  type BoardGamePersonLinks,
  linkedThings,
} from '#/models/bgg_board_game/board_game_links';

/** The BGG page of a designer or artist, kept as BGG answers it. */
export type PersonState = BoardGamePerson;

/** What the person worked on, by the part they had in it. */
export type PersonLinksState = BoardGamePersonLinks;

type LinkState = BoardGameLink;

export const PersonState = {
  fromBoardGamePerson: (person: BoardGamePerson): PersonState => person,
};

export const PersonLinksState = {
  all: (links: PersonLinksState): LinkState[] => linkedThings(links),
};
