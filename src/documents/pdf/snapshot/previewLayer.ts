const hoverClasses = ["document-element-clickable", "document-section-clickable"];

/** The one preview at or under `root`. `purpose` completes the error's sentence. */
export const findPreview = (root: Element, purpose = "l’export") => {
  const previews = [root, ...root.querySelectorAll(".document-preview")].filter((element) =>
    element.classList.contains("document-preview"),
  );
  const [preview] = previews;
  if (!preview || previews.length > 1) {
    throw new Error(`Un aperçu A4 est requis pour ${purpose}, ${previews.length} trouvé(s).`);
  }
  return preview;
};

export const findPagesLayer = (preview: Element) => {
  const layers = preview.querySelectorAll<HTMLElement>(":scope > .document-preview-pages");
  const [layer] = layers;
  if (!layer || layers.length > 1) {
    throw new Error(`Le rendu doit contenir exactement une couche canonique A4, ${layers.length} trouvée(s).`);
  }
  return layer;
};

/** An element, then all that it holds in document order. For the pages layer, a position here is a node index. */
export const withDescendants = (element: Element) => [element, ...element.querySelectorAll("*")];

/**
 * Reads the live pages as they will print: without hover styles, and at scale 1, the scale at which they were
 * paginated. Under a zoom the browser rounds borders and font sizes, and a phone would export another PDF than a desk.
 * `read` is synchronous, so nothing is painted before the pages are put back.
 */
export const readAsPrinted = <Result>(layer: HTMLElement, read: () => Result): Result => {
  const { zoom } = layer.style;
  const clickable = hoverClasses.flatMap((name) =>
    [...layer.querySelectorAll(`.${name}`)].map(({ classList }) => ({ classList, name })),
  );
  layer.style.zoom = "1";
  for (const { classList, name } of clickable) classList.remove(name);
  try {
    return read();
  } finally {
    layer.style.zoom = zoom;
    for (const { classList, name } of clickable) classList.add(name);
  }
};

export const setImportant = ({ style }: ElementCSSInlineStyle, declarations: Record<string, string>) => {
  for (const [property, value] of Object.entries(declarations)) style.setProperty(property, value, "important");
};
