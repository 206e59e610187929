/*
 * Collects the rules of the page's style sheets, keeps those that match at or under a root, and
 * embeds the files that they name. Flattening the sheets leaves each rule with the address of its
 * own sheet, which is needed later to resolve its `url()` references. Filtering then descends into
 * grouping rules, and the surviving texts are joined in their original order, on which the cascade
 * depends.
 */
import type { EmbedResource } from "./resources";

/** A rule with the address against which its references resolve. */
export type SheetRule = { rule: CSSRule; base: string };

/** The top-level rules of every style sheet of the page, with imported sheets in place of their import. */
export const readPageRules = (): SheetRule[] => [...document.styleSheets].flatMap(readSheet);

const readSheet = (sheet: CSSStyleSheet): SheetRule[] => {
  // An inline sheet has no `href`: its references resolve against the page.
  const base = sheet.href ?? document.baseURI;
  if (new URL(base).origin !== window.location.origin) {
    throw new Error(`La feuille de style externe ${base} est interdite dans un PDF.`);
  }
  return readRules(sheet).flatMap((rule) => {
    if (!(rule instanceof CSSImportRule)) return [{ rule, base }];
    if (!rule.styleSheet) throw new Error("Une feuille de style importée du document est inaccessible.");
    return readSheet(rule.styleSheet);
  });
};

const readRules = (sheet: CSSStyleSheet) => {
  try {
    return [...sheet.cssRules];
  } catch (error) {
    throw new Error(`La feuille de style ne peut pas être lue : ${error instanceof Error ? error.message : error}`);
  }
};

/** The application's rules that apply at or under `root`, with the files that they name embedded. */
export const matchingStyleRules = async (root: Element, rules: SheetRule[], embed: EmbedResource) => {
  const texts = rules.flatMap(({ rule, base }) =>
    retainRule(rule, root).map((text) => embedReferences(text, base, embed)),
  );
  return (await Promise.all(texts)).join("\n");
};

const retainRule = (rule: CSSRule, root: Element): string[] => {
  if (rule instanceof CSSStyleRule) {
    // Of `.a, .b`, only `.b` is kept when nothing matches `.a`. Rules nested in a kept rule follow
    // it whole, without being filtered.
    const selectors = splitSelectors(rule.selectorText).filter((selector) => matchesInside(root, selector));
    if (selectors.length === 0) return [];
    const nested = [...rule.cssRules].map(({ cssText }) => cssText).join("");
    return [`${selectors.join(",\n")}{${rule.style.cssText}${nested}}`];
  }
  if (!(rule instanceof CSSGroupingRule)) return [];
  if (rule instanceof CSSMediaRule && !window.matchMedia(rule.conditionText).matches) return [];
  const inner = [...rule.cssRules].flatMap((child) => retainRule(child, root));
  // A media query is settled here, against the screen: its rules come out bare if it matches, so
  // that print can't decide otherwise. Other groups keep their prelude, the text before the first
  // brace, unless nothing inside was retained.
  if (rule instanceof CSSMediaRule || inner.length === 0) return inner;
  return [`${rule.cssText.slice(0, rule.cssText.indexOf("{")).trim()}{${inner.join("\n")}}`];
};

/** Cuts a selector list at the commas that stand outside quotes, parentheses and brackets. */
export const splitSelectors = (selectorText: string): string[] => {
  const selectors = [""];
  let depth = 0;
  // An escape or a quoted string is a single token, so a comma within it can't cut. In `:is(.a,
  // .b), .c` the first comma is met at depth 1 and the second at depth 0, which gives `:is(.a,
  // .b)` and `.c`.
  for (const [token] of selectorText.matchAll(/\\.|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|./gs)) {
    if (token === "(" || token === "[") depth++;
    if (token === ")" || token === "]") depth--;
    if (token === "," && depth === 0) selectors.push("");
    else selectors[selectors.length - 1] += token;
  }
  return selectors.map((selector) => selector.trim()).filter(Boolean);
};

/**
 * DOM queries never match a pseudo-element, so `.card::before` is tested as `.card`, and `.list >
 * ::before` as `.list > *`.
 */
const matchesInside = (root: Element, selector: string) => {
  // A pseudo-element that follows a combinator belongs to any element: `.list > ::before`.
  const subject = selector
    .replace(/(?<=[\s>+~])(?=::)/g, "*")
    .replace(/(?<!\\)::[\w-]+(\([^)]*\))?/g, "")
    .trim();
  // A lone `::before` leaves an empty subject and is dropped like the rules for the page itself.
  if (["", "html", "body", ":root"].includes(subject)) return false;
  try {
    return root.matches(subject) || root.querySelector(subject) !== null;
  } catch {
    throw new Error(`Le sélecteur CSS « ${selector} » est invalide.`);
  }
};

const embedReferences = async (text: string, base: string, embed: EmbedResource) => {
  let embedded = text;
  for (const [whole, quoted, bare] of text.matchAll(/url\(\s*(?:"((?:\\.|[^"\\])*)"|([^"\s)]+))\s*\)/g)) {
    const reference = quoted ?? bare ?? "";
    if (reference.startsWith("data:") || reference.startsWith("#")) continue;
    // `../fonts/a.woff2` in the sheet `/css/app.css` becomes `/fonts/a.woff2`.
    const { href } = new URL(reference, base);
    // Replaces every occurrence at once; when the loop meets the same reference again, nothing is
    // left to replace.
    embedded = embedded.replaceAll(whole, `url("${await embed(href, `La ressource CSS ${href}`)}")`);
  }
  return embedded;
};
