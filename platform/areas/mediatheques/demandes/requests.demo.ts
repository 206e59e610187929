/*
 * Fills the demo library with two readers, a selection and requests at several stages. Each
 * request enters through submitRequest, as a reader's would, and is then overwritten with its demo
 * state, because submitRequest always starts a new one as “received”, without a kind and dated
 * now. Titles are turned into ids by searching the stored works, so the works must be there before
 * this runs.
 */
import { randomUUID } from "node:crypto";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { works } from "../catalogue/works";
import { readers } from "../lecteurs/readers";
import { requests, type StoredRequest, submitRequest } from "./requests";
import { selectWorks } from "./selections";

type DemoRequest = Pick<StoredRequest, "utilisateurId" | "kind" | "status" | "createdAt"> & { titles: string[] };

/** The oldest first. */
const demoRequests: DemoRequest[] = [
  {
    utilisateurId: demo.solo,
    kind: "transfer",
    status: "delivered",
    createdAt: daysAgo(19, "14:20"),
    titles: ["Le Bal des marées", "Capitaine Tamarin"],
  },
  {
    utilisateurId: demo.mamy,
    kind: "acquisition",
    status: "confirmed",
    createdAt: daysAgo(9, "09:05"),
    titles: ["Orbite basse pour Hélène"],
  },
  {
    utilisateurId: demo.solo,
    kind: "acquisition",
    status: "cancelled",
    createdAt: daysAgo(6, "17:40"),
    titles: ["Le Dernier Cinéma de Tanambe-Sud", "Orbite basse pour Hélène"],
  },
  {
    utilisateurId: demo.solo,
    kind: "transfer",
    status: "preparing",
    createdAt: daysAgo(1, "11:15"),
    titles: ["Brigade Haute-Terre"],
  },
  {
    utilisateurId: demo.solo,
    kind: null,
    status: "received",
    createdAt: inMinutes(-95),
    titles: ["Vanille, poivre, dynamite", "Sept Cents Virages", "Mamie Fusée"],
  },
];

const selectedTitles = ["Le Phare d’Ambolimena", "Antenne 4 ne répond plus", "Les Lémuriens du dimanche"];

/** The library's readers, Solo and formerly Mamy, with what they ask for. */
export const requestsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  // The ids come in the order of the stored works, not in that of the titles. A title that matches
  // no work is left out without an error.
  const findWorks = (titles: string[]) =>
    store(works)
      .where(({ titrePrincipal }) => titles.includes(titrePrincipal))
      .map(({ entityId }) => entityId);

  own(readers).add({ utilisateurId: demo.solo, status: "active" });
  own(readers).add({ utilisateurId: demo.mamy, status: "revoked" });
  selectWorks(own, demo.solo, findWorks(selectedTitles));
  // The order of insertion matters: listRequests reverses it to show the latest first, and the
  // assistant takes the last delivered request.
  for (const { utilisateurId, titles, ...state } of demoRequests) {
    // A new key each time, or submitRequest would return the person's earlier request instead of
    // adding one.
    const { id } = submitRequest(own, utilisateurId, randomUUID(), findWorks(titles));
    // Writes kind, status and date straight to the store, without the step-by-step check that the
    // staff's route makes.
    own(requests).change(id, state);
  }
};
