/** Resolves when the network is back, or is worth another try: the device doesn't always notice. */
export const networkReturn = () =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      window.removeEventListener("online", end);
      resolve();
    };
    const timer = setTimeout(end, 3000);
    window.addEventListener("online", end);
  });
