/*
 * Adds CRM data to partners that the demo already holds: custom fields, then profiles, then
 * contact people. The three parts are joined by text keys, a partner's reference and a custom
 * field's key, so a renamed reference or key must be changed wherever it appears. Profiles go in
 * through changeProfile, which runs no automation rule, so this data plans no follow-up by itself.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { partners } from "../../business/partenaires/partnerRecords";
import { changeProfile } from "./contactRecords";
import { addCustomField } from "./customFields";
import { addInterlocutor } from "./interlocutors";

/**
 * Both members must already be assignable in the demo workspace, because changeProfile checks each
 * assignee.
 */
const { hanta, noro } = demo;

/** By the partner’s reference. */
const profiles: Record<string, Parameters<typeof changeProfile>[2]> = {
  "CUST-0001": {
    assigneA: hanta,
    leadSource: "Recommandation",
    tags: ["VIP", "hôtellerie"],
    notes: "Livraison avant 9 h, par l’entrée de service. Le chef goûte chaque nouveau lot de riz.",
    customFields: { jour_livraison: "Mardi", couverts: 120, carte_fidelite: true },
  },
  "CUST-0002": {
    assigneA: noro,
    leadSource: "Boutique",
    tags: ["VIP", "restauration"],
    customFields: { jour_livraison: "Vendredi", couverts: 80 },
  },
  "CUST-0003": {
    assigneA: hanta,
    leadSource: "Appel d’offres",
    tags: ["collectivité"],
    customFields: { couverts: 340 },
  },
  "CUST-0004": { assigneA: noro, leadSource: "Boutique", tags: ["restauration"] },
  "CUST-0005": { assigneA: hanta, leadSource: "Boutique", tags: ["restauration"] },
  "CUST-0006": { assigneA: hanta, leadSource: "Appel d’offres", tags: ["collectivité"] },
  "CUST-0007": { assigneA: noro, leadSource: "Salon professionnel", tags: ["VIP", "traiteur"] },
  "CUST-0008": { assigneA: noro, leadSource: "Site web" },
  "CUST-0009": { assigneA: hanta, leadSource: "Salon professionnel", tags: ["export"] },
  "PROS-0001": { status: "qualified", assigneA: noro, leadSource: "Recommandation", tags: ["hôtellerie"] },
  "PROS-0002": { status: "qualified", assigneA: hanta, leadSource: "Site web", tags: ["collectivité"] },
  "PROS-0003": { assigneA: noro, leadSource: "Salon professionnel", tags: ["restauration"] },
  "PROS-0004": { assigneA: noro, leadSource: "Site web" },
};

/**
 * A partner may have several rows, each giving one person. CUST-0001 has two, of whom only the
 * first is primary.
 */
const people: [reference: string, name: string, role: string, telephone: string, isPrimary: boolean][] = [
  ["CUST-0001", "Mialy Andrianjafy", "Directrice de la restauration", "+261341250418", true],
  ["CUST-0001", "Rado Rakotoarisoa", "Chef de cuisine", "+261331477205", false],
  ["CUST-0002", "Fanja Raharimalala", "Gérante", "+261320761933", true],
  ["CUST-0003", "Lova Rasolofo", "Économe", "+261340938156", true],
  ["PROS-0001", "Vola Ranaivoson", "Propriétaire", "+261342284570", true],
];

export const crmContactsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // The tables use references because ids are given by the store. A reference without a partner is
  // passed to orRefuse along with the reference itself, so a gap in the demo data can be traced to
  // its row.
  const idOf = (reference: string) => orRefuse(own(partners).find({ reference }), reference).id;

  // The delivery days in the profiles above are spelled exactly as in this list, so that they are
  // among the choices of the field.
  const weekdays = ["Lundi", "Mardi", "Mercredi", "Jeudi", "Vendredi", "Samedi"];
  addCustomField(own, { key: "jour_livraison", label: "Jour de livraison", kind: "select", options: weekdays });
  // The values above follow the kind of their field: couverts holds numbers such as 120, and
  // carte_fidelite holds true rather than a text. Only the select needs options.
  addCustomField(own, { key: "couverts", label: "Couverts par jour", kind: "number", options: [] });
  addCustomField(own, { key: "carte_fidelite", label: "Carte de fidélité", kind: "boolean", options: [] });

  // What a profile leaves out keeps its default. An active prospect without a status, such as
  // PROS-0004, starts as "new", while PROS-0001 states "qualified" and replaces it. An active
  // customer starts as "active".
  for (const [reference, profile] of Object.entries(profiles)) changeProfile(own, idOf(reference), profile);
  // The rows hold one telephone number and no other means of contact, so the e-mail address and
  // the mobile number are explicitly null.
  for (const [reference, name, role, telephone, isPrimary] of people)
    addInterlocutor(own, idOf(reference), { name, role, telephone, isPrimary, email: null, mobile: null });
};
