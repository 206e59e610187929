/*
 * Sets up a complete workspace from one creation request. The workspace record comes first,
 * because its id opens the workspace's own collections, which everything after it writes to. The
 * main place, the subscription, the welcome credits, the modules and the owner's membership
 * follow.
 */
import { espaces } from "@platform/core/accounts";
import { moduleActivations } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { EspaceCreationRequest } from "@/core/records/espaceRequests";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { moveCredits, subscribe } from "./espaceBilling";
import { addLieu } from "./lieux";
import { joinEspace } from "./members/membres";
import { previewSousDomaine } from "./sousDomaine";

/**
 * Used when the caller passes no list of its own.
 */
const firstModules: ModuleKey[] = ["ventes", "facturation", "inventaire", "tasmio"];

const welcome = {
  entryType: "credit",
  quantiteCredits: 50,
  reason: "Crédits de bienvenue",
  referenceType: "offre",
  referenceId: "bienvenue",
  idempotencyKey: "bienvenue",
} as const;

/** A new workspace with its owner, its address, a free subscription, and a few modules and exports to begin with. */
export const createEspace = (
  store: Store,
  utilisateurId: number,
  { lieuPrincipal, ...identity }: EspaceCreationRequest,
  modules = firstModules,
) => {
  // The main place's address is copied here, so the workspace has one from the start.
  const espace = store(espaces).add({
    ...identity,
    sousDomaine: previewSousDomaine(store, identity.nom).sousDomaine,
    adresse: lieuPrincipal.adresse,
    verified: false,
    createdByUtilisateurId: utilisateurId,
    nif: null,
    stat: null,
    logoUrl: null,
    coverUrl: null,
    actif: true,
    dateCreation: now(),
    dateModification: now(),
  });
  const own = ownedBy(store, espace.espaceId);
  // The first place has no parent, and is both the main place and the legal seat, whatever the
  // request says.
  addLieu({ store, own }, utilisateurId, {
    ...lieuPrincipal,
    parentId: null,
    responsableUtilisateurId: null,
    principal: true,
    siegeLegal: true,
  });
  subscribe(own, "Gratuit");
  moveCredits(own, welcome);
  for (const codeModule of modules) own(moduleActivations).add({ codeModule, active: true });
  return { espace, membre: joinEspace(own, { utilisateurId, role: "proprietaire" }) };
};
