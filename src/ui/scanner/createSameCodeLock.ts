/** While one product is added after the other, an item counts once, until the camera has lost sight of it for a while. */
export const createSameCodeLock = (unlockAfterMs: number, onUnlock: () => void) => {
  let lockedCode = "";
  let unlocking: ReturnType<typeof setTimeout> | undefined;

  const keepLocked = () => {
    clearTimeout(unlocking);
    unlocking = undefined;
  };
  const unlock = () => {
    keepLocked();
    lockedCode = "";
  };

  return {
    /** Locks the code; false when it is locked already. */
    take(code: string) {
      keepLocked();
      if (code === lockedCode) return false;
      lockedCode = code;
      return true;
    },
    see(code: string) {
      if (code === lockedCode) keepLocked();
    },
    seeNothing() {
      if (lockedCode === "" || unlocking) return;
      unlocking = setTimeout(() => {
        unlock();
        onUnlock();
      }, unlockAfterMs);
    },
    unlock,
  };
};
