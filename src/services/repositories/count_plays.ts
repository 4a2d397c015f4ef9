/**
 * How many plays, and how many won ones, the rows of a query stand for: one row of `Plays` may have been
 * logged for several. Every query that counts plays says it with these.
 */
export const countPlays = 'sum(ifnull(quantity, 1))';
export const countWins = 'sum(iif(winner = 1, ifnull(quantity, 1), 0))';
