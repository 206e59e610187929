export const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/** 0 for no value. */
export const mean = (values: number[]) => (values.length === 0 ? 0 : sum(values) / values.length);

export const distinct = <Value>(values: Value[]) => [...new Set(values)];

/** The percentage of the items that pass the test; 0 for no item. */
export const percentWhere = <Item>(items: Item[], test: (item: Item) => boolean) =>
  mean(items.map((item) => (test(item) ? 100 : 0)));

/** 100 for a count within the range, proportional below it, and 8 less for each one too many, down to 55. */
export const rangeScore = (count: number, low: number, high: number) => {
  if (count > high) return Math.max(55, 100 - 8 * (count - high));
  return count >= low ? 100 : (count / low) * 100;
};

/** The percentage of the distinct words that the reference holds. */
export const vocabularyCoverage = (words: string[], reference: string[]) => {
  const known = new Set(reference);
  return percentWhere(distinct(words), (word) => known.has(word));
};
