import { createStore } from "./createStore";

const prefix = "brevantil:unsaved:";

/** What the device had no room for lasts as long as the window. */
const unwritten = new Map<string, string>();

const keysUnder = (start: string) => {
  try {
    return [...new Set([...Object.keys(localStorage), ...unwritten.keys()])].filter((key) =>
      key.startsWith(prefix + start),
    );
  } catch {
    return [];
  }
};

const version = createStore(0);
const noteChange = () => version.set(version.get() + 1);
const noteOtherWindows = ({ key }: StorageEvent) => key?.startsWith(prefix) && noteChange();

/**
 * What documents that save themselves couldn't save, or have replaced, kept on this device. A document's name begins with
 * the person's id. Each window writes copies of its own.
 */
export const unsavedCopies = Object.freeze({
  keyFor: (document: string, windowId: string) => `${prefix}${document}:${windowId}`,

  find: (document: string) => keysUnder(`${document}:`),

  read: <Copy>(key: string): Copy | null =>
    JSON.parse(unwritten.get(key) ?? localStorage.getItem(key) ?? "null") as Copy | null,

  /** False when the device has no room for it. */
  write: (key: string, copy: unknown) => {
    const text = JSON.stringify(copy);
    try {
      localStorage.setItem(key, text);
      unwritten.delete(key);
      return true;
    } catch {
      unwritten.set(key, text);
      return false;
    } finally {
      noteChange();
    }
  },

  remove: (key: string) => {
    localStorage.removeItem(key);
    unwritten.delete(key);
    noteChange();
  },

  findAllOf: (utilisateurId: number) => keysUnder(`${utilisateurId}:`),

  /** A number that changes with the copies, those of other windows included. */
  version: version.get,
  subscribe: (listener: () => void) => {
    // The same one for all who subscribe.
    window.addEventListener("storage", noteOtherWindows);
    return version.subscribe(listener);
  },
});
