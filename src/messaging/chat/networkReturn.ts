/** Resolves when the network is back, or worth another try: the device can be wrong about it, but less so when it has one. */
export const networkReturn = () =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      window.removeEventListener("online", end);
      resolve();
    };
    const timer = setTimeout(end, navigator.onLine ? 1000 : 5000);
    window.addEventListener("online", end);
  });
