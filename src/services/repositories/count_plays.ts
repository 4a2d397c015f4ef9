/**
 * How many plays, and how many won ones, the rows of a query stand for: one row of `Plays` may have been
 * logged for several. Every query that counts plays says it with these. Without any row they are 0.
 */
export const countPlays = 'total(ifnull(quantity, 1))';
export const countWins = `${countPlays} FILTER (WHERE winner = 1)`;
