/*
 * Rebuilds stored project data from lists of what is allowed, so an unknown member is dropped
 * without an error. Pages go down from their root through `cleanMembers` and `cleanComponent`,
 * which call each other for every level of children; style rules go through `cleanRule`. Both
 * share the same checks for names, plain text, selectors and styles.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { isPortalPage, routeLinkType, slotType } from "../../records/portalDesign";
import { isSafeAttribute, sanitizePortalHtml } from "../sanitizePortal";

type Stored = Record<string, unknown>;

/**
 * A copy of stored project data that holds only what the editor’s tools can make. The page builder trusts its data: it
 * runs a component’s script, and writes names, labels and style values as markup into the application’s own document.
 */
export const cleanProjectData = ({ pages, styles }: Stored) => ({
  pages: recordsIn(pages)
    .filter(({ id }) => isPortalPage(id))
    .map(({ id, frames }) => {
      // Only the first frame is read. Its root is checked as a `body` and loses its type and tag,
      // since `cleanMembers` keeps neither; a missing root becomes an empty page.
      const root = recordsIn(frames)[0]?.component;
      return { id: String(id), frames: [{ component: cleanMembers(isPlainObject(root) ? root : {}, "body") }] };
    }),
  styles: recordsIn(styles).map(cleanRule),
});

/**
 * A single value counts as a list of one. A missing value becomes `[undefined]`, which the checks
 * that follow drop.
 */
const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : [value]);
const recordsIn = (value: unknown) => listIn(value).filter(isPlainObject);

const keep = (record: unknown, isKept: (name: string, value: unknown) => boolean) =>
  Object.fromEntries(Object.entries(isPlainObject(record) ? record : {}).filter((entry) => isKept(...entry)));

const isPlainText = (value: unknown): value is string => typeof value === "string" && !value.includes("<");
/**
 * Accepts class names such as `md:w-1/2` and ids with a leading `#`, but no spaces, quotes or
 * empty text.
 */
const isName = (value: unknown): value is string => typeof value === "string" && /^#?[\w:@/-]+$/.test(value);
const isPictureAddress = (value: unknown): value is string =>
  typeof value === "string" && /^(https?:\/\/|data:image\/)[^<>"'\\]*$/.test(value);

/** Each type of component that may be loaded, with its tag by default. */
const tagsByType = new Map([
  ["", "div"],
  ["default", "div"],
  ["text", "div"],
  ["link", "a"],
  ["image", "img"],
  ["label", "label"],
  ["table", "table"],
  ["thead", "thead"],
  ["tbody", "tbody"],
  ["tfoot", "tfoot"],
  ["row", "tr"],
  ["cell", "td"],
  [slotType, "section"],
  [routeLinkType, "a"],
]);

const contentTags = new Set([
  ...tagsByType.values(),
  ..."article aside footer header main nav h1 h2 h3 h4 h5 h6 p blockquote pre hr br ul ol li dl dt dd".split(" "),
  ..."figure figcaption th span b strong i em u s strike small sub sup code font button".split(" "),
]);

/**
 * Returns a list so that `flatMap` can drop a component by getting an empty one; its children go
 * with it.
 */
const cleanComponent = (component: unknown): (Stored | string)[] => {
  if (typeof component === "string") return [sanitizePortalHtml(component, contentTags)];
  if (!isPlainObject(component)) return [];
  const { type = "", tagName, content } = component;
  if (type === "textnode") return typeof content === "string" ? [{ type, content }] : [];
  const usualTag = typeof type === "string" && tagsByType.get(type);
  // The component's own tag wins over the usual one but must be in `contentTags`. `{ type: "text",
  // tagName: "h2" }` stays an `h2`, `{ type: "row" }` becomes a `tr`, and an unknown type is
  // dropped whatever its tag.
  const tag = tagName ?? usualTag;
  if (!usualTag || typeof tag !== "string" || !contentTags.has(tag)) return [];
  return [{ type, tagName: tag, ...cleanMembers(component, tag) }];
};

/**
 * Besides the picture address and the custom name, only booleans such as `removable: false` pass
 * the first filter. Members that hold text or objects are therefore rebuilt one by one below it,
 * and a new one must be added there to survive loading.
 */
const cleanMembers = (component: Stored, tag: string): Stored => ({
  ...keep(component, (name, value) => {
    if (name === "custom-name") return isPlainText(value) && !value.includes('"');
    return name === "src" ? isPictureAddress(value) : typeof value === "boolean";
  }),
  attributes: keep(component.attributes, (name, value) => {
    if (name === "id") return isName(value);
    // Classes and styles have members of their own. Lower case only: to the browser "sTyle" is "style".
    return (
      /^(?!class$|style$)[a-z][a-z\d_-]*$/.test(name) && typeof value === "string" && isSafeAttribute(tag, name, value)
    );
  }),
  classes: cleanSelectors(component.classes),
  ...(isPlainObject(component.style) && { style: cleanStyle(component.style) }),
  ...(typeof component.content === "string" && { content: sanitizePortalHtml(component.content, contentTags) }),
  components: listIn(component.components).flatMap(cleanComponent),
});

/**
 * A selector may be a bare name or a record. `{ name: "btn", label: "Bouton", active: true }`
 * keeps its name and `active` but loses the label, because other texts are not kept.
 */
const cleanSelectors = (selectors: unknown) =>
  listIn(selectors).flatMap((selector): (Stored | string)[] => {
    if (isName(selector)) return [selector];
    if (!isPlainObject(selector) || !isName(selector.name)) return [];
    return [keep(selector, (name, value) => name === "name" || ["boolean", "number"].includes(typeof value))];
  });

const cleanStyle = (style: unknown) => keep(style, (name, value) => isName(name) && isPlainText(value));

const ruleTexts = ["selectorsAdd", "state", "mediaText", "atRuleType"];

/**
 * The four members in `ruleTexts` may hold text without "<"; any other member must be a boolean,
 * apart from the selectors and style, which have their own checks.
 */
const cleanRule = (rule: Stored) => ({
  ...keep(rule, (name, value) => (ruleTexts.includes(name) ? isPlainText(value) : typeof value === "boolean")),
  selectors: cleanSelectors(rule.selectors),
  style: cleanStyle(rule.style),
});
