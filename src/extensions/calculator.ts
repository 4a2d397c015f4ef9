/**
 * The value of what was typed into a calculator, null when it is no complete expression. A sign
 * binds tighter than a power: "-2^2" is 4. Dividing by zero gives infinity.
 */
export function calculateOperation(text: string): number | null {
  const tokens = text.match(/(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?|\S/gi) ?? [];
  let next = 0;

  const take = (symbol: string): boolean => {
    if (tokens[next] !== symbol) return false;
    next++;
    return true;
  };

  const operand = (): number => {
    if (take('-')) return -operand();
    if (take('+')) return operand();
    if (take('(')) {
      const value = sum();
      if (!take(')')) throw new SyntaxError('a bracket is left open');
      return value;
    }
    const token = tokens[next++];
    if (token === undefined || !/\d/.test(token)) throw new SyntaxError('a number is missing');
    return Number(token);
  };

  const power = (): number => {
    const base = operand();
    return take('^') ? base ** power() : base;
  };

  const product = (): number => {
    let value = power();
    for (;;) {
      if (take('*')) value *= power();
      else if (take('/')) value /= power();
      else return value;
    }
  };

  const sum = (): number => {
    let value = product();
    for (;;) {
      if (take('+')) value += product();
      else if (take('-')) value -= product();
      else return value;
    }
  };

  try {
    const value = sum();
    return next === tokens.length ? value : null;
  } catch {
    return null;
  }
}
