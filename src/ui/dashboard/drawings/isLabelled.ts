/** Whether a category keeps its label when at most `most` find room: at equal steps, and always the last one. */
export const isLabelled = (index: number, count: number, most: number) =>
  (count - 1 - index) % Math.ceil(count / most) === 0;
