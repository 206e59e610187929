/*
 * Fills the café with client orders at several stages, along with the CVs and downloads that
 * belong to them. Orders are made and moved with the same functions as the routes use, so the demo
 * data obeys the same rules and a forbidden step would throw here.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inDays } from "@platform/core/time";
import type { PrestationStatus } from "@/cv/records/prestation";
import { savedCvs } from "../savedDocuments";
import { demoCv } from "../savedDocuments.demo";
import { downloads } from "../stats/downloads";
import { addPrestation, changePrestation } from "./prestations";

type DemoClient = {
  prenom: string;
  nom: string;
  titre: string;
  model: string;
  days: number;
  /**
   * The statuses that the order passes through after the one it is created with, in order.
   */
  steps: PrestationStatus[];
};

/**
 * The order matters: changePrestation refuses a status that can't follow the current one, so none
 * can be left out.
 */
const delivered: PrestationStatus[] = ["en_cours", "prete", "livree"];

const clients: DemoClient[] = [
  { prenom: "Fanja", nom: "Randria", titre: "Acheteuse", model: "moderne", days: 95, steps: delivered },
  { prenom: "Tojo", nom: "Andriamanana", titre: "Chef d’entrepôt", model: "corail", days: 40, steps: delivered },
  { prenom: "Miora", nom: "Razafy", titre: "Agente de transit", model: "moderne", days: 3, steps: ["en_cours"] },
];

/** The Café writes CVs for its clients: two delivered with their PDF, one under way, one order just received. */
export const prestationsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const order = { referenceClient: "", notes: "", echeance: null };

  // What remains in person is prenom, nom and titre, which replace the sample's own values in the
  // CV's content.
  for (const { model, days, steps, ...person } of clients) {
    const cv = demoCv(store, model);
    const dateCreation = daysAgo(days);
    const { id } = own(savedCvs).add({
      ...cv,
      content: { ...cv.content, ...person, email: `${person.prenom.toLowerCase()}@exemple.mg` },
      dateCreation,
      dateModification: dateCreation,
    });
    // Needs the CV's id, so the CV is stored first: addPrestation refuses a document that it can't
    // find.
    let prestation = addPrestation(own, {
      ...order,
      clientNom: `${person.prenom} ${person.nom}`,
      titre: "Rédaction d’un CV",
      prixVente: 15_000,
      documents: [{ type: "cv", id }],
    });
    // Each change returns the order with a higher revision, and the next must start from it. A
    // delivered order goes from revision 1 to 4.
    for (const statut of steps) prestation = changePrestation(own, prestation, { ...prestation, statut });
    // The CV's id makes the request id different for each client.
    if (prestation.statut === "livree")
      own(downloads).add({ type: "cv", model, requestId: `demo-${id}`, dateCreation });
  }

  // No status change follows, so this order stays as just received. It has no documents yet, which
  // is allowed.
  addPrestation(own, {
    ...order,
    clientNom: "Lova Rabemananjara",
    referenceClient: "CL-014",
    titre: "CV et lettre de motivation",
    prixVente: 25_000,
    echeance: inDays(4).slice(0, 10),
    documents: [],
  });
};
