import {
  parseAuditEntries,
  parseBillingSummary,
  parseCreditBalance,
  parseCreditEntries,
  parseEspace,
  parseEspaceContexte,
  parseEspaceInvitation,
  parseEspaceInvitations,
  parseEspaceMember,
  parseEspaceMembers,
  parseEspaceModules,
  parseEspacePermissions,
  parseEspacePosition,
  parseEspaceSubscription,
  parseEspaceVerification,
  parseInvitationRevoked,
  parseSubdomainPreview,
} from "@/core/records/espace";
import type {
  EspaceInvitationRequest,
  EspaceProfileChanges,
  EspaceVerificationRequest,
  LieuInput,
  OwnershipTransfer,
} from "@/core/records/espaceInputs";
import type { AuditQuery, EspaceCreationRequest, EspaceMemberChanges } from "@/core/records/espaceRequests";
import type { JsonObject } from "@/core/records/json";
import { parseLieu, parseLieux } from "@/core/records/lieu";
import { type ModuleIntegrationCode, parseModuleIntegrations } from "@/core/records/moduleIntegrations";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { activeEspaceRequest } from "./activeEspace";
import { espaceClient } from "./espaceClient";
import { formBody } from "./formBody";
import { create, createOnce, read, remove, removeWith, replace, update } from "./requestInits";
import { utilisateurClient } from "./utilisateurClient";
import { withQuery } from "./withQuery";

type Activation = { active: boolean };

/** The workspaces: what they are, who works in them and what they may use. */
export const espacesApi = Object.freeze({
  getSubdomainPreview: (nom: string) =>
    utilisateurClient.request(`/espaces/sous-domaine?nom=${encodeURIComponent(nom)}`, read).then(parseSubdomainPreview),
  createEspace: (espace: EspaceCreationRequest, creationId: string) =>
    utilisateurClient.request("/espaces", createOnce(espace, creationId)).then(parseEspaceContexte),
  getContext: (espaceId: number) => espaceClient(espaceId).request("/espaces/contexte", read).then(parseEspaceContexte),
  getPosition: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/position", read).then(parseEspacePosition),

  listLieux: (espaceId: number, includeArchived = false) =>
    espaceClient(espaceId)
      .request(includeArchived ? "/espaces/lieux?archive=true" : "/espaces/lieux", read)
      .then(parseLieux),
  listActiveLieux: () => activeEspaceRequest("/espaces/lieux", read).then(parseLieux),
  createLieu: (espaceId: number, lieu: LieuInput, creationId: string) =>
    espaceClient(espaceId).request("/espaces/lieux", createOnce(lieu, creationId)).then(parseLieu),
  updateLieu: (espaceId: number, lieuId: number, lieu: LieuInput) =>
    espaceClient(espaceId).request(`/espaces/lieux/${lieuId}`, update(lieu)).then(parseLieu),
  archiveLieu: (espaceId: number, lieuId: number) =>
    espaceClient(espaceId).request(`/espaces/lieux/${lieuId}`, remove).then(parseLieu),

  updateProfile: (espaceId: number, changes: EspaceProfileChanges) =>
    espaceClient(espaceId).request("/espaces", update(changes)).then(parseEspace),
  replaceLogo: (espaceId: number, logo: File) =>
    espaceClient(espaceId)
      .request("/espaces/logo", replace(formBody({ logo })))
      .then(parseEspace),
  deleteLogo: (espaceId: number) => espaceClient(espaceId).request("/espaces/logo", remove).then(parseEspace),
  replaceCover: (espaceId: number, cover: File) =>
    espaceClient(espaceId)
      .request("/espaces/cover", replace(formBody({ cover })))
      .then(parseEspace),
  deleteCover: (espaceId: number) => espaceClient(espaceId).request("/espaces/cover", remove).then(parseEspace),

  getVerification: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/verification", read).then(parseEspaceVerification),
  submitVerification: (espaceId: number, verification: JsonObject) =>
    espaceClient(espaceId).request("/espaces/verification", create(verification)).then(parseSubmittedVerification),
  submitVerificationFiles: (espaceId: number, { nif, stat, documentType, documents }: EspaceVerificationRequest) =>
    espaceClient(espaceId)
      .request("/espaces/verification/documents", create(formBody({ nif, stat, documentType, documents })))
      .then(parseSubmittedVerification),

  listMembers: (espaceId: number) => espaceClient(espaceId).request("/espaces/membres", read).then(parseEspaceMembers),
  updateMember: (espaceId: number, espaceMembreId: number, changes: EspaceMemberChanges) =>
    espaceClient(espaceId).request(`/espaces/membres/${espaceMembreId}`, update(changes)).then(parseEspaceMember),
  listInvitations: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/invitations", read).then(parseEspaceInvitations),
  createInvitation: (espaceId: number, invitation: EspaceInvitationRequest, creationId: string) =>
    espaceClient(espaceId)
      .request("/espaces/invitations", createOnce(invitation, creationId))
      .then(parseEspaceInvitation),
  revokeInvitation: (espaceId: number, invitationId: number) =>
    espaceClient(espaceId).request(`/espaces/invitations/${invitationId}`, removeWith({})).then(parseInvitationRevoked),
  transferOwnership: (espaceId: number, transfer: OwnershipTransfer) =>
    espaceClient(espaceId).request("/espaces/propriete/transfert", create(transfer)).then(parseEspaceContexte),

  getSubscription: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/abonnement", read).then(parseEspaceSubscription),
  getBillingSummary: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/utilisateurs-factures", read).then(parseBillingSummary),
  getCreditSummary: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/credits", read).then(parseCreditBalance),
  listCreditEntries: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/credits/mouvements", read).then(parseCreditEntries),

  getModules: (espaceId: number) => espaceClient(espaceId).request("/espaces/modules", read).then(parseEspaceModules),
  setModuleActivation: (espaceId: number, codeModule: ModuleKey, activation: Activation) =>
    espaceClient(espaceId).request(`/espaces/modules/${codeModule}`, update(activation)).then(parseEspaceModules),
  listModuleIntegrations: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/integrations", read).then(parseModuleIntegrations),
  setModuleIntegrationActivation: (espaceId: number, code: ModuleIntegrationCode, activation: Activation) =>
    espaceClient(espaceId).request(`/espaces/integrations/${code}`, update(activation)).then(parseModuleIntegrations),
  getPermissions: (espaceId: number) =>
    espaceClient(espaceId).request("/espaces/permissions", read).then(parseEspacePermissions),

  getAuditLogs: (espaceId: number, query: AuditQuery = { limit: 100, offset: 0 }) =>
    espaceClient(espaceId).request(withQuery("/espaces/audit", query), read).then(parseAuditEntries),
});

const parseSubmittedVerification = (data: unknown) => {
  const verification = parseEspaceVerification(data);
  if (!verification) throw new Error("La création de vérification a renvoyé une donnée nulle invalide.");
  return verification;
};
