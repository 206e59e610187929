const prefix = "brevantil:unsaved:";

const keysUnder = (start: string) => {
  try {
    return Object.keys(localStorage).filter((key) => key.startsWith(prefix + start));
  } catch {
    return [];
  }
};

/**
 * What documents that save themselves couldn't send before the page ended, kept on this device. A document's name begins
 * with the person's id. Each window writes a copy of its own.
 */
export const unsavedCopies = Object.freeze({
  keyFor: (document: string, windowId: string) => `${prefix}${document}:${windowId}`,

  find: (document: string) => keysUnder(`${document}:`),

  read: <Copy>(key: string): Copy | null => JSON.parse(localStorage.getItem(key) ?? "null"),

  /** False when the device has no room for it. */
  write: (key: string, copy: unknown) => {
    try {
      localStorage.setItem(key, JSON.stringify(copy));
      return true;
    } catch {
      return false;
    }
  },

  remove: (key: string) => localStorage.removeItem(key),

  removeAllOf: (utilisateurId: number) => {
    for (const key of keysUnder(`${utilisateurId}:`)) localStorage.removeItem(key);
  },
});
