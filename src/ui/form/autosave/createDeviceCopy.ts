import { unsavedCopies } from "@/core/session/unsavedCopies";

/** The copies of the documents that are open in this window. */
const ownKeys = new Set<string>();

/** Keeps on the device what a document couldn't save yet, for the next window that opens it. */
export const createDeviceCopy = <Copy>() => {
  const windowId = crypto.randomUUID();
  let ownKey: string | null = null;

  /** Leaves the copy to the next window. */
  const release = () => {
    if (ownKey) ownKeys.delete(ownKey);
    ownKey = null;
  };
  const hold = (key: string) => {
    release();
    ownKey = key;
    ownKeys.add(key);
  };
  const remove = () => {
    if (ownKey) unsavedCopies.remove(ownKey);
    release();
  };

  return {
    release,
    remove,

    /** False when the device has no room for it. */
    write: (document: string, copy: Copy) => {
      const key = unsavedCopies.keyFor(document, windowId);
      if (ownKey !== key) remove();
      hold(key);
      return unsavedCopies.write(key, copy);
    },

    /** Takes over what another window has left of this document. */
    takeOver: (document: string) => {
      const key = unsavedCopies.find(document).find((found) => !ownKeys.has(found));
      if (!key) return null;
      hold(key);
      return unsavedCopies.read<Copy>(key);
    },
  };
};
