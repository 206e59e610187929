/*
 * Enters the demo grocery's suppliers, clients, prospects and other partners. Each table row gives
 * a name, an address and what sets the partner apart; the loop derives the reference, contact
 * details, tax number and creation date from the row's position. Results are therefore the same at
 * each loading, apart from dates, which count back from today. Rows go straight to addPartner,
 * without the schema and photo checks that the creation route makes, so they have to be valid as
 * written.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { PartnerType } from "@/business/references/records/partner";
import { addPartner, type PartnerDraft } from "./partnerRecords";

/**
 * `details` overrides any value that the loop works out.
 */
type DemoPartner = [name: string, address: string, details?: Partial<PartnerDraft>];

/**
 * `as const` keeps the two texts as literal types, which the draft's fields ask for. Setting
 * `naturePartenaire` also keeps these partners from getting a company's tax number.
 */
const person = { naturePartenaire: "particulier", conditionsPaiement: "immediate" } as const;

/**
 * A row's place decides its reference, so add new rows at the end: one inserted higher up would
 * shift the references after it. An inactive row keeps addPartner's null `archivedAt`, as a
 * partner entered as inactive.
 */
const fournisseurs: DemoPartner[] = [
  ["Rizerie de l’Alaotra", "Route d’Andilamena", { ville: "Ambatondrazaka", conditionsPaiement: "30_days" }],
  ["Grossiste Tsaralalàna", "12, rue Indira Gandhi, Tsaralalàna", { conditionsPaiement: "15_days" }],
  ["Épices de la Sava", "Avenue de l’Indépendance", { ville: "Sambava", conditionsPaiement: "30_days" }],
  ["Laiterie du Vakinankaratra", "Route de Betafo", { ville: "Antsirabe", conditionsPaiement: "7_days" }],
  ["Boissons des Hautes Terres", "Zone industrielle, Andraharo", { conditionsPaiement: "15_days" }],
  ["Savonnerie de l’Ikopa", "Route digue, Andohatapenaka", { conditionsPaiement: "30_days" }],
  ["Conserverie de Toamasina", "Boulevard Joffre", { ville: "Toamasina", conditionsPaiement: "30_days" }],
  ["Coopérative Voankazo", "Marché de gros, Anosibe", { positionFiscale: "exempt", conditionsPaiement: "immediate" }],
  ["Emballages Imerina", "Lot IVG 8, Antanimena", { actif: false }],
];

const clients: DemoPartner[] = [
  ["Hôtel Les Jacarandas", "8, rue Rainitovo, Antsahavola", { conditionsPaiement: "30_days" }],
  ["Restaurant Vary Mena", "Lot VB 31, Ambatoroka", { conditionsPaiement: "15_days" }],
  ["Cantine de l’école Fanilo", "Lot II J 90, Ivandry", { positionFiscale: "exempt", conditionsPaiement: "30_days" }],
  ["Pâtisserie Mofo Mamy", "21, avenue de l’Indépendance, Analakely", { conditionsPaiement: "7_days" }],
  ["Gargote Chez Bako", "Près du marché, Andravoahangy", { conditionsPaiement: "immediate" }],
  ["Clinique Soa Aina", "Lot IVW 14, Anosizato", { conditionsPaiement: "30_days" }],
  ["Voahirana Rasoanaivo", "Lot VF 52, Ankorahotra", { societe: "Traiteur Fety Soa", fonction: "Gérante" }],
  ["Jean-Luc Andriamihaja", "Immeuble Fitaratra, Ankorondrano", { societe: "Bureau Tetika", fonction: "Intendant" }],
  [
    "Saveurs de l’océan Indien",
    "4, rue du Port",
    { ville: "Saint-Denis", pays: "La Réunion", positionFiscale: "export" },
  ],
  ["Lalao Razafindrakoto", "Lot II K 17, Ankadivato", person],
  ["Haja Randrianarisoa", "Lot III F 6, Mahamasina", person],
  ["Fara Ravelojaona", "Lot IVC 23, Ambatomitsangana", person],
  ["Snack du Lac", "Bord du lac Anosy", { actif: false }],
];

const prospects: DemoPartner[] = [
  ["Maison d’hôtes Tsara Tazana", "Rue Ramboatiana, Andohalo"],
  ["Crèche Les Petits Makis", "Lot II W 40, Ankorahotra"],
  ["Pizzeria Isoraka", "5, rue Raveloary, Isoraka"],
  ["Nirina Rakotomalala", "Zone Galaxy, Andraharo", { societe: "Atelier Landy", fonction: "Responsable des achats" }],
  ["Toky Rabemananjara", "Lot AV 112, Itaosy", { naturePartenaire: "particulier" }],
];

const partenaires: DemoPartner[] = [
  ["Livraisons Haingana", "Lot IVD 3, Behoririka"],
  ["Association des commerçants d’Analakely", "Pavillon 14, Analakely"],
  ["Sahondra Ramanantsoa", "Lot IBF 9, Antsahavola", { societe: "Cabinet Marina", fonction: "Experte-comptable" }],
];

/**
 * The order counts too: a group's position feeds the serial numbers and the creation dates.
 */
const groups: [PartnerType, prefix: string, DemoPartner[]][] = [
  ["fournisseur", "SUP", fournisseurs],
  ["client", "CUST", clients],
  ["prospect", "PROS", prospects],
  ["partenaire", "PART", partenaires],
];

/**
 * NFD splits a letter from its accent, so the filter drops only the accent; without it, the whole
 * letter would go. « Café d’Été » gives cafe-dete.example. The .example ending is reserved, so no
 * mail can reach a real domain.
 */
const toDomain = (name: string) =>
  `${name
    .normalize("NFD")
    .toLowerCase()
    .replace(/[^a-z ]/g, "")
    .replaceAll(" ", "-")}.example`;

/** Other demo data finds a partner by its reference: SUP-0001, CUST-0001, PROS-0001, PART-0001 and so on. */
export const partnersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  for (const [group, [type, prefix, rows]] of groups.entries()) {
    for (const [index, [name, address, details]] of rows.entries()) {
      // Unique as long as no group has more than 20 rows; a 21st supplier would share its
      // telephone and tax number with the first client.
      const serial = group * 20 + index;
      // Any `naturePartenaire` in the details rules the partner out, as only individuals set it in
      // these tables.
      const isInvoicedCompany = (type === "client" || type === "fournisseur") && !details?.naturePartenaire;
      // The first client has serial 20: its telephone ends in 4 then 2588790, its tax number is
      // 3000598920 and it was created 340 - 0 - 9 = 331 days ago. Later rows are more recent, by
      // 17 days each, or 14 for prospects. `details` is spread last, so "exempt" replaces
      // "standard" and another town replaces Antananarivo.
      addPartner(own, {
        type,
        name,
        address,
        reference: `${prefix}-${String(index + 1).padStart(4, "0")}`,
        email: `contact@${toDomain(details?.societe ?? name)}`,
        telephone: `+2613${2 + (serial % 3)}${1_120_450 + serial * 73_417}`,
        ville: "Antananarivo",
        pays: "Madagascar",
        dateCreation: daysAgo(type === "prospect" ? 75 - index * 14 : 340 - index * 17 - group * 9),
        ...(isInvoicedCompany && {
          identifiantFiscal: `${3_000_412_700 + serial * 9_311}`,
          positionFiscale: "standard",
        }),
        ...details,
      });
    }
  }
};
