/** What local storage refused to keep: it then lasts as long as the page. */
const unsaved = new Map<string, string | null>();

/** Reads a preference of this device; null when there is none or the storage is denied. */
export const readPreference = (key: string) => {
  if (unsaved.has(key)) return unsaved.get(key) ?? null;
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
};

/** Saves a preference, or removes it with null. Never throws, so not for drafts, whose failed save must show. */
export const writePreference = (key: string, value: string | null) => {
  try {
    if (value === null) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
    unsaved.delete(key);
  } catch {
    unsaved.set(key, value);
  }
};
