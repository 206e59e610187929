/** Other styles select on `modal-open`; the rest blocks touch scrolling behind the dialog. */
const heldClasses = ["modal-open", "touch-none!", "h-full!", "overflow-hidden!"];

const readOpenCount = () => {
  const text = document.body.dataset.modalOpenCount ?? "0";
  const count = Number(text);
  if (!/^\d+$/.test(text) || !Number.isSafeInteger(count)) {
    throw new Error("Le compteur de fenêtres modales est invalide.");
  }
  return count;
};

const readHeldPosition = () => {
  const text = document.body.dataset.modalScrollY;
  if (text === undefined) throw new Error("La position de défilement de la fenêtre modale manque.");
  const position = Number.parseFloat(text);
  if (!Number.isFinite(position) || position < 0) {
    throw new Error("La position de défilement de la fenêtre modale est invalide.");
  }
  return position;
};

const holdBody = (scrollY: number) => {
  const { dataset, style, classList } = document.body;
  const { clientWidth, style: rootStyle } = document.documentElement;
  // Reserve the hidden scrollbar's width, or the page would jump sideways.
  if (clientWidth < window.innerWidth) rootStyle.scrollbarGutter = "stable";
  dataset.modalScrollY = String(scrollY);
  Object.assign(style, { position: "fixed", top: `${-scrollY}px`, left: "0", right: "0", width: "100%" });
  classList.add(...heldClasses);
};

const releaseBody = () => {
  const { dataset, style, classList } = document.body;
  document.documentElement.style.scrollbarGutter = "";
  classList.remove(...heldClasses);
  Object.assign(style, { position: "", top: "", left: "", right: "", width: "" });
  delete dataset.modalOpenCount;
  delete dataset.modalScrollY;
};

/**
 * Locks the page's scroll while a dialog is open. Open dialogs are counted on the body, so that the last one to close
 * unlocks it, whatever their order. Returns the function that releases this dialog's lock.
 */
export const holdPageScroll = () => {
  const page = window.location.pathname;
  const openCount = readOpenCount() + 1;
  if (openCount === 1) holdBody(Math.max(0, window.scrollY));
  document.body.dataset.modalOpenCount = String(openCount);

  return () => {
    const left = readOpenCount() - 1;
    if (left < 0) throw new Error("Le compteur de fenêtres modales est incohérent.");
    document.body.dataset.modalOpenCount = String(left);
    if (left > 0) return;
    const top = readHeldPosition();
    releaseBody();
    // A dialog that led to another page must not open that page halfway down.
    if (window.location.pathname === page) window.scrollTo({ left: 0, top, behavior: "instant" });
  };
};
