/** In centimetres, each side one of `cvMarginChoices`. */
export type CvMargins = { mode: "equal" | "independent"; top: number; right: number; bottom: number; left: number };

/**
 * Each field is unknown because stored sizes may be numbers, texts or null; snapMarginCm does the
 * conversion.
 */
type StoredMargins = Partial<Record<keyof CvMargins, unknown>> | null;

export const cvMarginChoices = [0.5, 1, 1.5, 2, 2.5, 3] as const;

export const equalMargins = (size: number): CvMargins => ({
  mode: "equal",
  top: size,
  right: size,
  bottom: size,
  left: size,
});

export const defaultCvMargins = equalMargins(1);

/** The nearest choice; 1 cm for a value that is not a number. */
export const snapMarginCm = (value: unknown) => {
  const size = Number(value);
  if (!Number.isFinite(size)) return 1;
  // The strict comparison keeps the earlier choice on a tie, and the search starts at 1: 2.25
  // gives 2, while 0.75 stays at 1 instead of dropping to 0.5. A size beyond the range ends at its
  // edge, so 9 gives 3.
  return cvMarginChoices.reduce<number>(
    (best, choice) => (Math.abs(choice - size) < Math.abs(best - size) ? choice : best),
    1,
  );
};

export const normalizeMargins = (margins?: StoredMargins): CvMargins => {
  const { mode, top, right, bottom, left } = margins ?? {};
  // One size serves all four sides, taken from the first one present in this order: { left: "2.25"
  // } alone sets 2 everywhere.
  if (mode !== "independent") return equalMargins(snapMarginCm(top ?? right ?? bottom ?? left ?? 1));
  // An absent side follows the stored top.
  const side = (value: unknown) => snapMarginCm(value ?? top);
  return { mode, top: side(top), right: side(right), bottom: side(bottom), left: side(left) };
};

export const marginsToMillimetres = (margins?: StoredMargins) => {
  const { top, right, bottom, left } = normalizeMargins(margins);
  return { top: top * 10, right: right * 10, bottom: bottom * 10, left: left * 10 };
};
