/*
 * Builds workspace records for component tests from a bare number, so that separate records agree:
 * the same id gives the same name and subdomain in the membership and in the opened workspace. The
 * member inside the bootstrap keeps user 1 and the email of `hanta` whatever the id, which matches
 * the person signed in by default. Modules are passed through as given, so the caller has to build
 * them with the same id as the bootstrap that holds them.
 */
import type { EspaceBootstrap, EspaceMemberStatus, EspaceMembership, EspaceModuleAccess } from "@/core/records/espace";
import { espacePermissionKeys } from "@/core/records/espacePermissionKeys";

/**
 * Spread first into both the workspace and the member, so a field of the same name written after
 * it would win. The days are fixed, which keeps the records equal from run to run.
 */
const dates = { dateCreation: "2026-01-01", dateModification: "2026-01-01" };

/** A person's place in the workspace "espace-<id>", for tests. */
export const membershipOf = (espaceId: number, memberStatus: EspaceMemberStatus = "active"): EspaceMembership => ({
  espaceId,
  memberStatus,
  verified: true,
  nom: `Espace ${espaceId}`,
  sousDomaine: `espace-${espaceId}`,
  logoUrl: null,
  role: "employe",
});

/** What the platform answers when that workspace is opened: every permission granted, the modules given. */
export const bootstrapOf = (espaceId: number, modules: EspaceModuleAccess[] = []): EspaceBootstrap => ({
  contexte: {
    espace: {
      ...dates,
      espaceId,
      verified: true,
      createdByUtilisateurId: 1,
      nom: `Espace ${espaceId}`,
      sousDomaine: `espace-${espaceId}`,
      adresse: null,
      telephone: null,
      nif: null,
      stat: null,
      logoUrl: null,
      coverUrl: null,
      actif: true,
    },
    membre: {
      ...dates,
      espaceMembreId: 1,
      espaceId,
      utilisateurId: 1,
      verified: true,
      email: "hanta@brevantil.test",
      nom: null,
      prenom: null,
      photo: null,
      role: "employe",
      status: "active",
      joinedAt: "2026-01-01",
    },
    parametres: { fuseauHoraire: "Indian/Antananarivo", devise: "MGA" },
  },
  modules,
  permissions: espacePermissionKeys.map((permissionKey) => ({ permissionKey, granted: true })),
});

/** A module that the workspace has switched on. */
export const activeModuleOf = (espaceId: number, codeModule: EspaceModuleAccess["codeModule"]): EspaceModuleAccess => ({
  espaceId,
  codeModule,
  nomModule: codeModule,
  pathModule: `/espace/${codeModule}`,
  active: true,
  publier: true,
  maintenance: false,
  selectionActive: true,
  freeSelection: false,
  activationAllowed: true,
});
