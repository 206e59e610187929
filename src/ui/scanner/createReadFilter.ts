/** Decides which of a camera's reads count: it sees the same code many times a second. */
export const createReadFilter = (duplicateDelayMs: number) => {
  let unconfirmed: { code: string; format: string } | null = null;
  let last: { code: string; at: number } | null = null;

  return {
    /** True at the second of two equal reads. */
    confirms(code: string, format: string) {
      const isConfirmed = unconfirmed?.code === code && unconfirmed.format === format;
      unconfirmed = isConfirmed ? null : { code, format };
      return isConfirmed;
    },
    /** False while the code was passed on a moment ago; the time counts from there, not from the last sight. */
    isNew(code: string) {
      const now = Date.now();
      if (last?.code === code && now - last.at < duplicateDelayMs) return false;
      last = { code, at: now };
      return true;
    },
  };
};
