/** Once the page shows what was just set. */
export const afterRender = (run: () => void) => requestAnimationFrame(() => requestAnimationFrame(run));
