/*
 * Clones the preview into an inert document, marks its pages, writes the live computed styles on
 * the pages layer, puts image data in place of addresses, then refuses whatever is executable or
 * not embedded. The live layer and its copy are walked in step, so their nodes must correspond by
 * position. The caller gets the markup along with the class rules that it needs and the number of
 * pages.
 */
import { createStyleFreezer } from "./frozenStyles";
import { findPagesLayer, findPreview, setImportant, withDescendants } from "./previewLayer";

const bannedElements = "script, iframe, object, embed, meta, base, link, button, input, select, textarea";
const resourceAttributes = ["src", "srcset", "poster", "xlink:href"];

/** A copy of `root` that depends on nothing outside itself. `imageSources`: a data URL for each picture of the layer. */
export const createFrozenCopy = (root: Element, liveLayer: HTMLElement, imageSources: string[]) => {
  // In a document without a window, the copy loads nothing and runs nothing.
  const copy = document.implementation.createHTMLDocument().importNode(root, true);
  for (const hidden of copy.querySelectorAll(".document-pagination-measure-host, .document-measure-reference")) {
    hidden.remove();
  }
  const layer = findPagesLayer(findPreview(copy));

  const pages = layer.querySelectorAll<HTMLElement>(":scope > .document-page");
  if (pages.length === 0) throw new Error("Le document PDF ne contient aucune page A4.");
  for (const page of pages) {
    page.classList.add("document-pdf-page");
    page.setAttribute("data-document-pdf-page", "true");
    // Size containment makes a page one unbreakable box: inside a breakable one, print lays grids out differently.
    setImportant(page, { outline: "0", contain: "size" });
  }

  const liveNodes = withDescendants(liveLayer);
  const styles = createStyleFreezer();
  // The node at position 7 takes its style from live position 7 and receives node index 7, the key
  // by which text blocks are found again. Styles come from the live node because the copy's
  // document, having no window, computes none.
  for (const [index, node] of withDescendants(layer).entries()) {
    const live = liveNodes[index];
    if (!live) throw new Error("Le clone PDF ne correspond pas au DOM canonique à figer.");
    styles.freeze(live, node, index);
  }

  const images = layer.querySelectorAll("img");
  if (images.length !== imageSources.length) {
    throw new Error("Le clone PDF ne contient pas le même nombre d’images que sa source.");
  }
  images.forEach((image, index) => {
    image.setAttribute("src", imageSources[index] ?? "");
    // A remaining `srcset` would take precedence over the `src` just written.
    for (const name of ["srcset", "sizes", "loading", "crossorigin"]) image.removeAttribute(name);
  });

  // Runs once the images hold data URLs, since their former addresses would be refused. It covers
  // the whole copy, not just the pages layer.
  for (const element of withDescendants(copy)) {
    for (const name of ["contenteditable", "role", "tabindex"]) element.removeAttribute(name);
    refuseActiveContent(element);
  }
  return { markup: copy.outerHTML, frozenRules: styles.rules(), pageCount: pages.length };
};

const refuseActiveContent = (element: Element) => {
  const tag = `<${element.localName}>`;
  const handler = element.getAttributeNames().find((name) => /^on/i.test(name));
  if (handler) throw new Error(`L’attribut exécutable ${handler} est interdit dans le PDF.`);
  if (element.matches(bannedElements)) throw new Error(`L’élément ${tag} est interdit dans le PDF.`);
  for (const name of resourceAttributes) {
    const address = element.getAttribute(name);
    if (!address) continue;
    if (address !== address.trim()) {
      throw new Error(`La ressource ${name} de ${tag} contient des espaces périphériques interdits.`);
    }
    // `#arrow` points inside the document and passes, as does a data URL; `/logo.png` throws. A
    // missing or empty address was skipped above.
    if (!/^(data:|#)/.test(address)) throw new Error(`La ressource ${name} de ${tag} n’est pas intégrée au PDF.`);
  }
};
