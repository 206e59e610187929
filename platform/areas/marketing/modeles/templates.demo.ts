/*
 * Fills the demo workspace with template categories and templates. The categories are added first,
 * because each template needs the id of its own, found by name.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { TemplateStatus } from "@/modules/marketing/records/template";
import { addCategory, addTemplate } from "./templates";

type DemoTemplate = [name: string, category: string, subject: string, text: string, status?: TemplateStatus];

/**
 * The order counts: templates.test.ts changes template 5 and expects category 1 to be Promotions,
 * which matches the positions here and in the category list below.
 */
const demoTemplates: DemoTemplate[] = [
  [
    "Bienvenue",
    "Relation client",
    "Bienvenue chez {{espace.nom}}",
    "Merci de votre confiance. Vous recevrez nos arrivages et nos offres, deux fois par mois au plus.",
  ],
  [
    "Arrivages de la semaine",
    "Promotions",
    "Les arrivages de la semaine",
    "Le riz rouge de l’Alaotra, la vanille de Sambava et les fromages d’Antsirabe sont en rayon.",
  ],
  [
    "Offre du mois",
    "Promotions",
    "10 % sur les épices jusqu’à la fin du mois",
    "Poivre sauvage, girofle, cannelle : montrez cet email en caisse pour profiter de la remise.",
  ],
  [
    "Merci pour votre achat",
    "Relation client",
    "Votre facture est prête",
    "Merci pour votre achat. Votre facture vient d’être émise ; écrivez-nous pour toute question.",
  ],
  [
    "Paniers de fête",
    "Promotions",
    "Réservez votre panier de fête",
    "Composez votre panier en boutique, nous le livrons dans tout Antananarivo.",
    "draft",
  ],
];

/**
 * Title and text go in as they are, so they must be valid HTML. Merge keys in them survive until
 * sending: the welcome subject puts {{espace.nom}} in the heading too.
 */
const layOut = (title: string, text: string) =>
  `<div style="max-width: 560px; margin: auto; padding: 16px; font: 16px/1.5 sans-serif">
  <h1 style="font-size: 22px; color: #0f766e">${title}</h1>
  <p>Bonjour {{contact.firstName}},</p>
  <p>${text}</p>
  <p>À bientôt,<br>{{espace.nom}}</p>
</div>`;

export const marketingTemplatesDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // These names must equal the second item of the demo templates; one that matches none would
  // leave its template with a null categoryId.
  const categories = ["Promotions", "Relation client"].map((name) =>
    addCategory(own, { name, description: null, color: null }),
  );
  // A tuple without a fifth item is published.
  for (const [name, category, subject, text, status = "published"] of demoTemplates) {
    const html = layOut(subject, text);
    addTemplate(own, {
      name,
      subject,
      status,
      categoryId: categories.find((other) => other.name === category)?.templateCategoryId ?? null,
      html,
      designJson: { source: html },
      variables: ["{{espace.nom}}", "{{contact.firstName}}"],
      changeNote: "",
    });
  }
};
