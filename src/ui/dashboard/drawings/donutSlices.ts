/** Where one is after a share of the way round a circle: clockwise, from the top. */
export const pointAt = (share: number, radius: number): [x: number, y: number] => [
  radius * Math.sin(2 * Math.PI * share),
  -radius * Math.cos(2 * Math.PI * share),
];

export const [outerRadius, innerRadius] = [80, 54];

/** The slices of a ring around 0,0, without the empty ones. */
export const donutSlices = <Entry extends { value: number }>(entries: Entry[]) => {
  const total = entries.reduce((sum, { value }) => sum + value, 0);
  let turned = 0;
  return entries.flatMap((entry, index) => {
    if (entry.value === 0) return [];
    const share = entry.value / total;
    const start = turned;
    turned += share;
    // An arc that ends where it began would not be drawn.
    const end = start + Math.min(share, 0.9999);
    const isLarge = share > 0.5 ? 1 : 0;
    const path = [
      `M${pointAt(start, outerRadius)}A${outerRadius} ${outerRadius} 0 ${isLarge} 1 ${pointAt(end, outerRadius)}`,
      `L${pointAt(end, innerRadius)}A${innerRadius} ${innerRadius} 0 ${isLarge} 0 ${pointAt(start, innerRadius)}Z`,
    ].join("");
    return [{ ...entry, index, share, middle: start + share / 2, path }];
  });
};
