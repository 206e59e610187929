import toastStyles from "./toastStyles.css?inline";

const styleElements = new WeakMap<Document, HTMLStyleElement>();

type ToastStylesOptions = {
  /** For a Content Security Policy that requires a nonce on style sheets. */
  nonce?: string;
  /** Puts the sheet after the application's own ones instead of before them. */
  appendStyleSheet?: boolean;
};

/** Adds the style sheet of the toasts to the document, once however many hosts it has. */
export const insertToastStyles = ({ nonce, appendStyleSheet = false }: ToastStylesOptions) => {
  const inserted = styleElements.get(document);
  const style = inserted ?? document.createElement("style");
  if (nonce) style.setAttribute("nonce", nonce);
  if (inserted) return;
  style.textContent = toastStyles;
  document.head[appendStyleSheet ? "append" : "prepend"](style);
  styleElements.set(document, style);
};
