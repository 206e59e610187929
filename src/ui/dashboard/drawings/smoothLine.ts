/** A smooth path through points at equal steps. Between two of them it is never higher or lower than both. */
export const smoothLine = (heights: number[], start: number, step: number) => {
  const rises = heights.slice(1).map((height, index) => height - (heights[index] ?? 0));
  /** How much the line rises at a point, per step. */
  const slopeAt = (index: number) => {
    const before = rises[index - 1] ?? rises[index] ?? 0;
    const after = rises[index] ?? before;
    if (before * after <= 0) return 0;
    const steepest = 2 * Math.min(Math.abs(before), Math.abs(after));
    return Math.sign(after) * Math.min(steepest, Math.abs(before + after) / 2);
  };
  return heights
    .map((height, index) => {
      const x = start + index * step;
      const before = heights[index - 1];
      if (before === undefined) return `M${x} ${height}`;
      const controls = [
        `${x - (2 * step) / 3} ${before + slopeAt(index - 1) / 3}`,
        `${x - step / 3} ${height - slopeAt(index) / 3}`,
      ];
      return `C${controls.join(" ")} ${x} ${height}`;
    })
    .join("");
};
