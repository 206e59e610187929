import createPurifier from "dompurify";

/** The blank document of the editor’s frame and of the preview’s: it runs no script and loads only pictures. */
export const inertDocument = `<!DOCTYPE html><html lang="fr"><meta http-equiv="Content-Security-Policy" content="default-src 'none'; style-src 'unsafe-inline'; img-src data: blob: https:">`;

const purifier = createPurifier();
// The page builder turns these attributes into a component’s properties, its script among them.
purifier.addHook("uponSanitizeAttribute", (_element, attribute) => {
  if (attribute.attrName.startsWith("data-gjs-")) attribute.keepAttr = false;
});

const forbidden = {
  FORBID_TAGS: ["script", "iframe", "object", "embed", "link", "meta", "base", "style"],
  FORBID_ATTR: ["onclick", "onload", "onerror", "onmouseover", "onfocus", "srcdoc"],
};

/** Markup for the editor, without inline styles: its style panel would write their values as markup in the application. */
export const sanitizePortalHtml = (html: string, tags: Iterable<string>) =>
  purifier.sanitize(html, { ALLOWED_TAGS: [...tags], FORBID_ATTR: ["style"] });

export const isSafeAttribute = (tag: string, name: string, value: string) =>
  !/^data-gjs-/i.test(name) && (name === "target" || purifier.isValidAttribute(tag, name, value));

/** The body of an exported page, with its own id and classes, which the page’s CSS may select. */
export const sanitizePortalPage = (html: string) => {
  const root = purifier.sanitize(html, { ...forbidden, WHOLE_DOCUMENT: true, RETURN_DOM: true });
  return root?.ownerDocument?.body ?? document.createElement("body");
};

/** Repeated until nothing changes, since a removal can join two halves of the next thing to remove. */
export const sanitizePortalCss = (css: string): string => {
  let cleaned = css;
  for (let before = ""; cleaned !== before; ) {
    before = cleaned;
    cleaned = before
      .replace(/@import[^;]*;?/gi, "")
      .replace(/url\([^)]*\)/gi, "none")
      .replace(/expression\s*\([^)]*\)/gi, "");
  }
  return cleaned;
};
