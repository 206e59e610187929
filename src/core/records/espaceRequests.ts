import type { EspaceDocumentType, EspaceMemberStatus, InvitableEspaceRole } from "./espace";
import type { LieuInput } from "./lieu";
import type { ModuleKey } from "./moduleKeys";

/** What the application sends about a workspace. */
export type EspaceCreationRequest = {
  nom: string;
  telephone: string;
  fuseauHoraire: string;
  devise: string;
  lieuPrincipal: Omit<LieuInput, "parentId" | "responsableUtilisateurId" | "principal" | "siegeLegal">;
};

export type EspaceProfileChanges = { nom: string; lieuPrincipalId: number; telephone: string; devise: string };

export type EspaceVerificationRequest = {
  nif: string;
  stat: string;
  documentType: EspaceDocumentType;
  documents: readonly File[];
};

export type EspaceMemberChanges = { role: InvitableEspaceRole } | { status: EspaceMemberStatus };

export type EspaceInvitationRequest = { email: string; role: InvitableEspaceRole };

export type OwnershipTransfer = { nouveauProprietaireUtilisateurId: number; conserverPropriete: boolean };

/** `module`: the entries of one module, or "espace" for the workspace's own. */
export type AuditQuery = { limit: number; offset: number; search?: string; module?: ModuleKey | "espace" };
