/*
 * Fills the store with contact requests for the demo: four accepted ones, answered the day after
 * they were made, and one from solo to hanta that still waits.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { daysAgo, inMinutes } from "@platform/core/time";
import { contactRequests } from "./contacts";

const { hanta, tiana, mamy, noro, solo } = demo;

export const contactsDemo: DemoData = (store) => {
  // The asker comes first, then the one asked. One row per pair is enough, as contacts are read
  // from either side.
  const inContact: [number, number][] = [
    [hanta, tiana],
    [mamy, hanta],
    [hanta, noro],
    [tiana, mamy],
  ];
  for (const [demandeurUtilisateurId, cibleUtilisateurId] of inContact)
    store(contactRequests).add({
      demandeurUtilisateurId,
      cibleUtilisateurId,
      status: "accepted",
      message: null,
      dateCreation: daysAgo(190),
      respondedAt: daysAgo(189),
    });
  store(contactRequests).add({
    demandeurUtilisateurId: solo,
    cibleUtilisateurId: hanta,
    status: "pending",
    message: "Bonjour, je livre du riz de Marovoay et j’aimerais vous présenter mes prix.",
    dateCreation: inMinutes(-50),
    respondedAt: null,
  });
};
