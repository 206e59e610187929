/*
 * Gives each workspace already marked as verified an approved request, so its history agrees with
 * the flag; it must therefore run after the demo workspaces are made.
 */
import { espaces } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { ownedBy } from "@platform/core/own";
import { approvedRequest } from "../verification/approvedRequest";
import { espaceVerifications } from "./espaceVerification";

/** How the workspaces that are verified came to it. */
export const espaceVerificationDemo: DemoData = (store) => {
  for (const { espaceId, sousDomaine } of store(espaces).where({ verified: true }))
    ownedBy(store, espaceId)(espaceVerifications).add(approvedRequest(store, "Carte fiscale", sousDomaine));
};
