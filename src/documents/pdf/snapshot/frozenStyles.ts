import { setImportant } from "./previewLayer";

/** Written on every node of a snapshot, so each property weighs on its size limit: shorthands where they exist. */
export const pdfFrozenStyleProperties = [
  "display position top right bottom left inset-block-start z-index float",
  "box-sizing width height min-width min-height max-width max-height margin padding overflow",
  "border-top border-right border-bottom border-left border-radius",
  "flex flex-flow order gap place-content place-items place-self",
  "grid-template-columns grid-template-rows grid-auto-flow grid-area",
  "color background-color background-image opacity box-shadow clip-path object-fit",
  "font-family font-size font-style font-weight line-height letter-spacing",
  "text-align text-indent text-transform text-decoration-line white-space overflow-wrap vertical-align",
  "list-style-type content fill stroke",
].flatMap((group) => group.split(" "));

/** Writes the computed style of a live node on its copy. The result is the rules that freeze its pseudo-elements. */
export const freezeStyle = (live: Element, copy: Element, nodeIndex: number): string[] => {
  if (!(copy instanceof HTMLElement || copy instanceof SVGElement)) {
    throw new Error(`L’élément canonique <${copy.localName}> ne permet pas de figer son style.`);
  }
  copy.setAttribute("data-document-pdf-node-index", String(nodeIndex));
  setImportant(copy, Object.fromEntries(frozenDeclarations(computedValues(live))));

  return ["::before", "::after"].flatMap((pseudo) => {
    const style = getComputedStyle(live, pseudo);
    if (style.content === "none" || style.content === "normal") return [];
    const declarations = frozenDeclarations((property) => style.getPropertyValue(property));
    const body = declarations.map(([property, value]) => `${property}: ${value} !important;`).join(" ");
    return [`[data-document-pdf-node-index="${nodeIndex}"]${pseudo}{${body}}`];
  });
};

/**
 * The style map keeps `auto` where `getComputedStyle` gives rounded pixels. A height in pixels would stop margins
 * from collapsing, and a width rounded down would wrap the text that it was made for.
 */
const computedValues = (element: Element) => {
  const map = element.computedStyleMap?.();
  const style = getComputedStyle(element);
  return (property: string) => (map ? map.getAll(property).join(", ") : style.getPropertyValue(property));
};

const frozenDeclarations = (read: (property: string) => string) => {
  if (read("background-image").includes("url(")) {
    throw new Error("Une image d’arrière-plan CSS ne peut pas être figée dans le rendu canonique.");
  }
  return pdfFrozenStyleProperties.map((property) => [property, read(property)] as const).filter(([, value]) => value);
};
