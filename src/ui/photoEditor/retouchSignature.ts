type Retouch = {
  /** Makes the background transparent instead of white. */
  clearsPaper: boolean;
  /** Six hexadecimal digits, or null to leave the ink as it is. */
  inkColor: string | null;
};

const readColor = (text: string) => {
  const digits = text.match(/^#?([0-9a-f]{6})$/i)?.[1] ?? "000000";
  return [0, 2, 4].map((start) => Number.parseInt(digits.slice(start, start + 2), 16));
};

/** Separates a scanned signature's ink from its background, in RGBA pixels. */
export const retouchSignature = (pixels: Uint8ClampedArray, { clearsPaper, inkColor }: Retouch) => {
  const ink = inkColor === null ? null : readColor(inkColor);
  const at = (index: number) => pixels[index] ?? 0;
  for (let start = 0; start < pixels.length; start += 4) {
    if (at(start + 3) < 8) continue;
    const lightness = 0.299 * at(start) + 0.587 * at(start + 1) + 0.114 * at(start + 2);
    if (lightness <= 235) {
      if (ink) pixels.set(ink, start);
    } else if (clearsPaper) pixels[start + 3] = 0;
  }
};
