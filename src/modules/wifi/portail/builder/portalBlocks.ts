/*
 * Builds the flat list of blocks that the portal's page builder offers, each with a label, an icon
 * and the content it puts on a page. Small helpers write the repeated markup as strings when the
 * module loads. Links and slots are marked with attribute names taken from the portal's records,
 * so the markup itself says where a link leads or which slot a section fills. The portal test
 * appends the content of every block to an editor and expects it to survive an export and a
 * reopening.
 */
import type { ComponentDefinition } from "grapesjs";
import {
  BadgeCheck,
  Columns2,
  Columns3,
  Heading,
  Image,
  Link,
  type LucideIcon,
  Menu,
  Minus,
  MousePointerClick,
  MoveVertical,
  PanelTop,
  Puzzle,
  Square,
  Text,
} from "lucide-react";
import {
  type PortalPage,
  portalPageLabels,
  portalPages,
  routeAttribute,
  slotAttribute,
} from "../../records/portalDesign";

export type PortalBlock = {
  id: string;
  label: string;
  category: string;
  icon: LucideIcon;
  /**
   * Markup for the editor to parse, or a component definition when the block needs a given
   * component type, as the image does.
   */
  content: string | ComponentDefinition;
};

/**
 * The category is written after the spread, and Omit keeps a block from declaring its own, so a
 * group has exactly one.
 */
const inCategory = (category: string, blocks: Omit<PortalBlock, "category">[]): PortalBlock[] =>
  blocks.map((block) => ({ ...block, category }));

/**
 * Equal columns in a CSS grid: a count of 2 gives repeat(2,1fr) with the cells "Colonne 1" and
 * "Colonne 2".
 */
const columns = (count: number) => {
  const cells = Array.from({ length: count }, (_, index) => `<div>Colonne ${index + 1}</div>`);
  return `<div style="display:grid;grid-template-columns:repeat(${count},1fr);gap:16px">${cells.join("")}</div>`;
};

// The colours below belong to the visitor’s portal, not to the application’s theme.
const buttonStyle = "display:inline-block;padding:10px 16px;border-radius:8px;text-decoration:none";

/**
 * The href is only a placeholder, since the destination is held by the route attribute. Passed
 * straight to map for the full navigation, this function also receives an index and an array, so a
 * second parameter added here would silently take the index.
 */
const routeLink = (page: PortalPage) =>
  `<a href="#" ${routeAttribute}="${page}" style="${buttonStyle};border:1px solid currentColor;color:inherit">${portalPageLabels[page]}</a>`;

export const portalBlocks = [
  ...inCategory("Mise en page", [
    {
      id: "layout-section",
      label: "Section",
      icon: PanelTop,
      content: `<section style="min-height:80px;padding:16px"><h2>Nouvelle section</h2><p>Ajoutez votre contenu ici.</p></section>`,
    },
    { id: "layout-two-columns", label: "2 colonnes", icon: Columns2, content: columns(2) },
    { id: "layout-three-columns", label: "3 colonnes", icon: Columns3, content: columns(3) },
  ]),
  ...inCategory("Contenu", [
    { id: "content-heading", label: "Titre", icon: Heading, content: "<h2>Nouveau titre</h2>" },
    { id: "content-text", label: "Texte", icon: Text, content: "<p>Ajoutez ici le texte de votre portail Wi-Fi.</p>" },
    {
      id: "content-card",
      label: "Carte",
      icon: Square,
      content: `<div style="padding:16px;border:1px solid #dde4ea;border-radius:12px"><h3>Titre de la carte</h3><p>Description de la carte.</p></div>`,
    },
    {
      id: "content-image",
      label: "Image",
      icon: Image,
      content: { type: "image", style: { width: "100%", height: "auto" } },
    },
    {
      id: "content-button",
      label: "Bouton",
      icon: MousePointerClick,
      content: `<a href="#" style="${buttonStyle};background-color:#0d1b2b;color:#ffffff">Bouton</a>`,
    },
    {
      id: "content-divider",
      label: "Séparateur",
      icon: Minus,
      content: `<hr style="margin:24px 0;border:0;border-top:1px solid #dde4ea">`,
    },
    { id: "content-spacer", label: "Espace", icon: MoveVertical, content: `<div style="height:32px"></div>` },
  ]),
  ...inCategory("Navigation", [
    { id: "portal-route-link", label: "Lien portail", icon: Link, content: routeLink("home") },
    {
      id: "portal-navigation",
      label: "Navigation complète",
      icon: Menu,
      content: `<nav style="display:flex;flex-wrap:wrap;gap:8px">${portalPages.map(routeLink).join("")}</nav>`,
    },
  ]),
  ...inCategory("Brevantil", [
    {
      id: "brevantil-branding",
      label: "Identité Brevantil",
      icon: BadgeCheck,
      content: `<section ${slotAttribute}="branding">Identité du portail</section>`,
    },
    {
      id: "brevantil-content",
      label: "Contenu fonctionnel",
      icon: Puzzle,
      content: `<section ${slotAttribute}="content">Contenu fonctionnel</section>`,
    },
  ]),
];
