/*
 * Shows one page of a portal design in an iframe that first loads an inert document. The load
 * event puts the frame's document in state, which starts the effect: it cleans the page's HTML and
 * CSS, fills the branding and content slots, wires the route links and swaps the finished body in.
 * A click on a route link only calls `onNavigate`; the page shown changes when the `page` prop
 * does.
 */
import { useEffect, useEffectEvent, useState } from "react";
import {
  isPortalPage,
  type PortalPage,
  portalPageLabels,
  routeAttribute,
  slotAttribute,
  type WifiPortalDesign,
} from "../records/portalDesign";
import { inertDocument, sanitizePortalCss, sanitizePortalPage } from "./sanitizePortal";

type WifiPortalPreviewProps = { design: WifiPortalDesign; page: PortalPage; onNavigate: (page: PortalPage) => void };

const link = (page: PortalPage, look: string, text: string) =>
  `<a href="#" class="${look}" ${routeAttribute}="${page}">${text}</a>`;
const card = (title: string, text: string, action = "") =>
  `<div class="modern-card"><strong>${title}</strong><p>${text}</p>${action}</div>`;

/** Shown where the server puts each page’s working content. */
const placeholders: Record<PortalPage, string> = {
  home: `<div class="modern-grid">
    ${link("login", "modern-card", "Utiliser un ticket")}
    ${link("plans", "modern-card", "Voir les tarifs")}
    ${link("status", "modern-card", "Voir ma session")}
  </div>`,
  login: card("Connexion par ticket", "Formulaire fonctionnel injecté par Brevantil au runtime."),
  plans: card(
    "Offres Wi-Fi",
    "Les plans réels seront affichés ici.",
    link("payment", "modern-button", "Tester le paiement"),
  ),
  payment: card("Paiement", "Le formulaire de paiement sécurisé Brevantil sera injecté ici."),
  status: card("Statut de session", "Durée, consommation et état de connexion seront affichés ici."),
};

/** A page as a visitor sees it, in a sandboxed frame: it runs no script, and its styles stay inside. */
export const WifiPortalPreview = ({ design, page, onNavigate }: WifiPortalPreviewProps) => {
  // Null until the iframe has loaded. It is state and not a ref, so that the load triggers the
  // effect below.
  const [frameDocument, setFrameDocument] = useState<Document | null>(null);
  const { html, css } = design.pages[page];
  // Lets the click handlers call the latest `onNavigate` without making it a dependency: a new
  // callback from the parent does not rebuild the frame's body.
  const navigate = useEffectEvent(onNavigate);

  useEffect(() => {
    if (!frameDocument) return;
    const body = sanitizePortalPage(html);
    body.querySelector(`[${slotAttribute}="branding"]`)?.replaceChildren("Aperçu du branding Brevantil");
    const content = body.querySelector(`[${slotAttribute}="content"]`);
    // This must come before the route links are collected, so that links inside the placeholder,
    // such as the one from "plans" to "payment", are wired too.
    if (content) content.innerHTML = placeholders[page];

    // No link leaves the preview.
    body.addEventListener("click", (event) => event.preventDefault());
    for (const routeLink of body.querySelectorAll(`[${routeAttribute}]`)) {
      const target = routeLink.getAttribute(routeAttribute);
      if (isPortalPage(target)) routeLink.addEventListener("click", () => navigate(target));
    }

    // The style goes in the head, which outlives the body swap. Without the cleanup, the rules of
    // each page shown earlier would pile up there; the old body needs none, since the next run
    // replaces it.
    const style = frameDocument.createElement("style");
    style.textContent = sanitizePortalCss(css);
    frameDocument.head.append(style);
    frameDocument.body.replaceWith(body);
    return () => style.remove();
  }, [frameDocument, html, css, page]);

  return (
    <section className="flex flex-col gap-2">
      <h2 aria-live="polite" className="font-semibold text-lg">
        Test de navigation : {portalPageLabels[page]}
      </h2>
      <iframe
        title="Aperçu du portail"
        sandbox="allow-same-origin"
        srcDoc={inertDocument}
        onLoad={({ currentTarget }) => setFrameDocument(currentTarget.contentDocument)}
        className="scheme-light h-180 w-full rounded-card border border-line bg-paper"
      />
    </section>
  );
};
