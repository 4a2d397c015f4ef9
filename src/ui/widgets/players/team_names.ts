import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';

/** The end of a long list is cut, so an anonymous player stands behind nearly everybody. */
const sortName = ({ isAnonymous, name }: PlayerState) => (isAnonymous ? 'ZZ' : name);

export const namesOf = (
  texts: BoardGamesLocalizations,
  { players }: Pick<TeamState, 'players'>,
): string =>
  players
    .toSorted((a, b) => Number(sortName(a) > sortName(b)) - Number(sortName(a) < sortName(b)))
    .map(player => PlayerState.getName(texts, player))
    .join(', ');
