export const PlaysSpace = () => null;
