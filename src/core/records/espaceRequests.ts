import type { EspaceMemberStatus, InvitableEspaceRole } from "./espace";
import type { LieuInput } from "./espaceInputs";
import type { ModuleKey } from "./moduleKeys";

/** What the application sends about a workspace. */
export type EspaceCreationRequest = {
  nom: string;
  telephone: string;
  fuseauHoraire: string;
  devise: string;
  lieuPrincipal: Omit<LieuInput, "parentId" | "responsableUtilisateurId" | "principal" | "siegeLegal">;
};

export type EspaceMemberChanges = { role: InvitableEspaceRole } | { status: EspaceMemberStatus };

/** `module`: the entries of one module, or "espace" for the workspace's own. */
export type AuditQuery = { limit: number; offset: number; search?: string; module?: ModuleKey | "espace" };
