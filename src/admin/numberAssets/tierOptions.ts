/** "L9" down to the given level. */
export const tierOptions = (lowest: number) =>
  [9, 8, 7, 6, 5, 4, 3, 2, 1]
    .filter((level) => level >= lowest)
    .map((level) => ({ value: String(level), label: `L${level}` }));
