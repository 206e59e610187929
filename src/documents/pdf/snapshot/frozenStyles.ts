import { setImportant } from "./previewLayer";

/** Written inline on every node of a snapshot, so each of them weighs on its size limit. */
export const pdfFrozenStyleProperties = ["display", "position", "top", "right", "bottom", "left", "inset-block-start"];

/** Hundreds of nodes share the same values of these: each distinct set is written once, as a class. */
const sharedStyleProperties = [
  "z-index float box-sizing width height min-width min-height max-width max-height margin padding overflow",
  "border-top border-right border-bottom border-left border-radius",
  "flex flex-flow order gap place-content place-items place-self",
  "grid-template-columns grid-template-rows grid-auto-flow grid-area",
  "color background-color background-image opacity box-shadow clip-path object-fit",
  "font-family font-size font-style font-weight line-height letter-spacing",
  "text-align text-indent text-transform text-decoration-line white-space overflow-wrap vertical-align",
  "list-style-type content fill stroke",
].flatMap((group) => group.split(" "));

type ReadStyle = (property: string) => string;

/** Freezes the nodes of one snapshot. `rules` are what its style element needs for them. */
export const createStyleFreezer = () => {
  const classNames = new Map<string, string>();
  const pseudoRules: string[] = [];

  /** Writes the computed style of a live node on its copy. */
  const freeze = (live: Element, copy: Element, nodeIndex: number) => {
    if (!(copy instanceof HTMLElement || copy instanceof SVGElement)) {
      throw new Error(`L’élément canonique <${copy.localName}> ne permet pas de figer son style.`);
    }
    const read = computedValues(live);
    copy.setAttribute("data-document-pdf-node-index", String(nodeIndex));
    setImportant(copy, Object.fromEntries(filledValues(pdfFrozenStyleProperties, read)));
    const shared = toDeclarations(sharedStyleProperties, read);
    const className = classNames.get(shared) ?? `document-pdf-style-${classNames.size}`;
    classNames.set(shared, className);
    copy.classList.add(className);

    for (const pseudo of ["::before", "::after"]) {
      const style = getComputedStyle(live, pseudo);
      if (style.content === "none" || style.content === "normal") continue;
      const properties = [...pdfFrozenStyleProperties, ...sharedStyleProperties];
      const declarations = toDeclarations(properties, (property) => style.getPropertyValue(property));
      pseudoRules.push(`[data-document-pdf-node-index="${nodeIndex}"]${pseudo}{${declarations}}`);
    }
  };

  const rules = () =>
    [...[...classNames].map(([declarations, name]) => `.${name}{${declarations}}`), ...pseudoRules].join("\n");

  return { freeze, rules };
};

/**
 * The style map keeps `auto` where `getComputedStyle` gives rounded pixels. A height in pixels would stop margins
 * from collapsing, and a width rounded down would wrap the text that it was made for.
 */
const computedValues = (element: Element): ReadStyle => {
  const map = element.computedStyleMap?.();
  const style = getComputedStyle(element);
  return (property) => (map ? map.getAll(property).join(", ") : style.getPropertyValue(property));
};

const filledValues = (properties: string[], read: ReadStyle) =>
  properties.map((property) => [property, read(property)] as const).filter(([, value]) => value);

const toDeclarations = (properties: string[], read: ReadStyle) => {
  if (read("background-image").includes("url(")) {
    throw new Error("Une image d’arrière-plan CSS ne peut pas être figée dans le rendu canonique.");
  }
  return filledValues(properties, read)
    .map(([property, value]) => `${property}: ${value} !important;`)
    .join(" ");
};
