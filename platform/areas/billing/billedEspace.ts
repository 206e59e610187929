/*
 * Holds the inputs that billing routes share and the check that opens a workspace to them. A route
 * parses the workspace's id, passes it to billedEspace with its caller, and continues with the
 * access it returns. The failures here are refusals with status 403.
 */
import { espaces, membres } from "@platform/core/accounts";
import { isGranted } from "@platform/core/auth/rolePermissions";
import { choice, queryNumber } from "@platform/core/http/inputs";
import { ownedBy } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import type { UserCaller } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { billingCycles, planGroup } from "@/billing/records/subscription";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { recordId, requiredText } from "@/core/records/inputs";
import { askManager } from "@/core/values/askManager";

/**
 * The billing cycle falls back to monthly when the input leaves it out.
 */
export const offerChoiceInput = v.object({
  codeAbonnement: requiredText(40),
  cycleFacturation: v.optional(choice(billingCycles), "monthly"),
  espaceId: recordId("Indiquez l’espace concerné."),
});

export const groupInput = v.object({ groupeAbonnement: choice([planGroup]) });
export const espaceQueryInput = v.object({ espaceId: queryNumber });

export type BilledEspace = ReturnType<typeof billedEspace>;

/** Billing routes are the account's and name their workspace in the input: this is their check of the member. */
export const billedEspace = (
  { store, utilisateur: { utilisateurId } }: UserCaller & { store: Store },
  espaceId: number,
  permission?: EspacePermissionKey,
) => {
  const own = ownedBy(store, espaceId);
  // A membership that isn't active counts as none.
  const membre = own(membres).find({ utilisateurId, status: "active" });
  if (!membre) throw new Refusal(403, "espaceAccessDenied", "Vous n’avez pas accès à cet espace.");
  // Returned as well, so that a route can test further permissions without refusing the request.
  const may = (key: EspacePermissionKey) => isGranted(membre.role, key);
  // Without a permission argument, active membership is enough.
  if (permission && !may(permission))
    throw new Refusal(403, "permissionDenied", `Votre rôle ne permet pas cette action. ${askManager}`);
  return { own, espace: store(espaces).require(espaceId), utilisateurId, may };
};
