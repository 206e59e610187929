/*
 * Builds the built-in portal design in the two forms that a design holds: a project for the page
 * builder, and finished HTML with CSS for each page. Both come from the same element trees and the
 * same table of looks, so a change to either reaches both forms. Small helpers make the elements,
 * pageOf assembles them into a page, and toHtml writes that page out. Everything is computed once,
 * when the module loads.
 */
import type { WifiPortalTemplate } from "@/modules/wifi/records/portal";
import {
  byPortalPage,
  type PortalPage,
  portalEngine,
  portalPageLabels,
  portalPages,
  routeAttribute,
  routeLinkType,
  slotAttribute,
  slotType,
  type WifiPortalDesign,
} from "@/modules/wifi/records/portalDesign";

/** A component of the page builder’s project. */
type Element = {
  /**
   * Left out for plain boxes; text, slots and links set it to tell the page builder what they are.
   */
  type?: string;
  tagName: string;
  classes: string[];
  attributes?: Record<string, string>;
  components: (Element | { type: "textnode"; content: string })[];
};

/**
 * The look is both the class of the element and its key in looks, so the two must be spelled
 * alike.
 */
const box = (tagName: string, look: string, components: Element[]): Element => ({
  tagName,
  classes: [look],
  components,
});

const text = (tagName: string, look: string, content: string): Element => ({
  type: "text",
  tagName,
  classes: [look],
  components: [{ type: "textnode", content }],
});

/**
 * The spread comes first so that the slot’s type replaces "text". The name serves twice:
 * "branding" gives the class modern-branding and the value of the slot attribute.
 */
const slot = (name: string, content: string): Element => ({
  ...text("section", `modern-${name}`, content),
  type: slotType,
  attributes: { [slotAttribute]: name },
});

/**
 * The href is only a placeholder; the page that the link leads to is in the route attribute.
 */
const routeLink = (page: PortalPage): Element => ({
  ...text("a", "modern-link", portalPageLabels[page]),
  type: routeLinkType,
  attributes: { href: "#", [routeAttribute]: page },
});

/**
 * Typed by PortalPage, so a page added there doesn’t compile until it has its title and lead here.
 */
const introductions: Record<PortalPage, [title: string, lead: string]> = {
  home: ["Bienvenue sur notre Wi-Fi", "Connectez-vous avec votre ticket, ou choisissez une offre."],
  login: ["Connectez-vous", "Saisissez le code imprimé sur votre ticket."],
  plans: ["Nos tarifs", "Choisissez l’offre qui vous convient."],
  payment: ["Réglez votre accès", "Votre connexion s’ouvre dès que le paiement est confirmé."],
  status: ["Votre session", "Suivez votre temps de connexion et votre consommation."],
};

/**
 * Each call builds a new tree, so the project and the HTML share no element.
 */
const pageOf = (page: PortalPage) => {
  const [title, lead] = introductions[page];
  // All pages have the same frame and differ only in title and lead. The navigation links to every
  // page, the current one included.
  return box("main", "modern-page", [
    slot("branding", "Identité du portail"),
    text("h1", "modern-title", title),
    text("p", "modern-lead", lead),
    slot("content", "Contenu fonctionnel"),
    box("nav", "modern-navigation", portalPages.map(routeLink)),
  ]);
};

/**
 * The page’s side padding keeps a centred column of at most 640px: a width of 1000px leaves 180px
 * on each side, while at 600px the calc is negative and the 20px minimum applies.
 */
const looks: Record<string, Record<string, string>> = {
  "modern-page": {
    "min-height": "100vh",
    padding: "40px max(20px, calc(50% - 320px))",
    "background-color": "#f5f7f9",
    color: "#0d1b2b",
    "font-family": "system-ui, sans-serif",
    "line-height": "1.5",
    "text-align": "center",
  },
  "modern-branding": { color: "#0f766e", "font-weight": "600" },
  "modern-title": { margin: "16px 0 8px", "font-size": "30px", "line-height": "1.2" },
  "modern-lead": { margin: "0", color: "#55677a" },
  "modern-content": { margin: "28px 0" },
  "modern-navigation": { display: "flex", "flex-wrap": "wrap", "justify-content": "center", gap: "4px" },
  "modern-link": { padding: "10px", color: "#0f766e" },
  "modern-grid": { display: "grid", "grid-template-columns": "repeat(auto-fit, minmax(170px, 1fr))", gap: "12px" },
  "modern-card": {
    display: "block",
    padding: "20px",
    border: "1px solid #dde4ea",
    "border-radius": "12px",
    "background-color": "#ffffff",
    color: "inherit",
    "text-decoration": "none",
  },
  "modern-button": {
    display: "inline-block",
    padding: "10px 16px",
    "border-radius": "8px",
    "background-color": "#0f766e",
    color: "#ffffff",
    "text-decoration": "none",
  },
};

/** Nothing is escaped: all of it is written above. */
const toHtml = (node: Element["components"][number]): string => {
  // Only text nodes have content, and they end the recursion.
  if ("content" in node) return node.content;
  // The class is written last, after the element’s own attributes.
  const attributes = Object.entries({ ...node.attributes, class: node.classes.join(" ") });
  const written = attributes.map(([name, value]) => ` ${name}="${value}"`).join("");
  return `<${node.tagName}${written}>${node.components.map(toHtml).join("")}</${node.tagName}>`;
};

/**
 * The entry modern-lead becomes .modern-lead{margin:0;color:#55677a;}.
 */
const rules = Object.entries(looks).map(([look, style]) => {
  const declarations = Object.entries(style).map(([property, value]) => `${property}:${value};`);
  return `.${look}{${declarations.join("")}}`;
});
/**
 * One sheet for all the pages, with two base rules that the project’s styles don’t have.
 */
const css = `*{box-sizing:border-box;}body{margin:0;}${rules.join("")}`;

const portalDesign: WifiPortalDesign = {
  engine: portalEngine,
  version: 1,
  projectData: {
    pages: portalPages.map((id) => ({ id, frames: [{ component: { type: "wrapper", components: [pageOf(id)] } }] })),
    styles: Object.entries(looks).map(([look, style]) => ({ selectors: [look], style })),
  },
  pages: byPortalPage((page) => ({ html: `<body>${toHtml(pageOf(page))}</body>`, css })),
};

/**
 * The design sits under the key portalDesign, where the portal’s route looks for it, so this
 * metadata can be copied to a portal as it is.
 */
export const modernTemplate: WifiPortalTemplate = {
  templateKey: "builtin:modern",
  name: "Portail Moderne",
  metadata: { portalDesign },
};
