/*
 * Gives each account that is already marked verified an approved identity request, so that the two
 * agree.
 */
import { utilisateurs } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { approvedRequest } from "../verification/approvedRequest";
import { personalVerifications } from "./personalVerification";

/** How those whose identity is verified came to it. */
export const personalVerificationDemo: DemoData = (store) => {
  // The accounts must be in the store first, hence peopleDemo's earlier place.
  for (const { utilisateurId } of store(utilisateurs).where({ verified: true }))
    store(personalVerifications).add({
      utilisateurId,
      ...approvedRequest(store, "Carte d’identité", `identite-${utilisateurId}`),
    });
};
