/** The keys of a hand-held scanner follow each other at once, wherever the focus is. */
export const scanByHand = (code: string) => {
  for (const key of [...code, "Enter"])
    document.activeElement?.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }));
};
