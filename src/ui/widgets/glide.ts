/** How percentages move to a new value; at once for those who asked their device for less motion. */
export const glide = (property: string) => ({
  transition: `${property} 500ms ease-out`,
  '@media (prefers-reduced-motion: reduce)': { transition: 'none' },
});
