/*
 * Sends the requests of internal conversations, contacts and the service desk, and passes each
 * answer through a parser before the caller sees it. Ids and some texts are checked while the path
 * or body is built, before the request function is called, so a bad argument costs no network
 * traffic. Since the methods are async, such a failure reaches the caller as a rejected promise
 * and not as a synchronous throw. Requests go through the signed-in user's client, except for the
 * two staff invitation calls, which use the public one.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read, remove, replace } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { withQuery } from "@/core/api/withQuery";
import type { JsonObject } from "@/core/records/json";
import type { MacroSearch, ServiceClientConversationFilter } from "../records/deskSearch";
import {
  parseMacro,
  parseMacroApplication,
  parseMacroContext,
  parseMacroDeleted,
  parseMacros,
  parseRenderedMacro,
} from "../records/macros";
import type { Mailbox } from "../records/mailboxes";
import {
  type ContactRequestStatus,
  parseContactRequest,
  parseContactRequests,
  parseContactSearchResults,
  parseInternalConversation,
  parseInternalConversations,
  parseMessage,
  parseMessageContacts,
  parseMessages,
  parseReadReceipt,
  parseSuccessResult,
} from "../records/messages";
import {
  parseServiceClientAccess,
  parseServiceClientAssignees,
  parseServiceClientOverview,
  parseServiceClientPermissionCatalog,
  parseServiceClientStaffMember,
  parseServiceClientStaffMembers,
  parseStaffActivation,
  parseStaffInvitationPreview,
  parseTicketConversation,
  parseTicketConversations,
} from "../records/serviceClient";
import { requirePositiveId } from "./requirePositiveId";

/**
 * `metadata` must be given, if only as null, and goes to the server as it is.
 */
type NewMessage = { conversationId: number; content: string; metadata: JsonObject | null };
/**
 * A null `message` means a request without a text; an empty string isn't the same and is refused.
 */
type NewContactRequest = { cibleUtilisateurId: number; message: string | null };

/**
 * Taken off its object, so it's called without a `this` and must not depend on one.
 */
const { request } = utilisateurClient;

const messages = "/api/messages";
const desk = `${messages}/service-client`;
/**
 * Staff administration has a root of its own, outside `/api/messages`, while the invitations below
 * stay under the desk.
 */
const staff = "/admin/systeme/service-client/utilisateurs";
const staffInvitations = `${desk}/staff-invitations`;

/**
 * Every path with a conversation id is built here or in `ticketPath`, so the id check can't be
 * forgotten by a single method.
 */
const conversationPath = (conversationId: number) =>
  `${messages}/${requirePositiveId("conversationId", conversationId)}`;
/**
 * The id parameter has the same name as in `conversationPath`, but the path lies under the desk:
 * the two aren't interchangeable.
 */
const ticketPath = (conversationId: number) =>
  `${desk}/conversations/${requirePositiveId("conversationId", conversationId)}`;
const macroPath = (macroId: number) => `${desk}/macros/${requirePositiveId("macroId", macroId)}`;
/**
 * The variant is checked before the macro. With both ids at 0, the error names `macroVariantId`,
 * and a test relies on this order.
 */
const variantPath = (macroId: number, macroVariantId: number) => {
  const variant = `variants/${requirePositiveId("macroVariantId", macroVariantId)}`;
  return `${macroPath(macroId)}/${variant}`;
};
const staffPath = (utilisateurId: number) => `${staff}/${requirePositiveId("utilisateurId", utilisateurId)}`;

/**
 * Refuses a text that is blank after trimming or longer than `longest`, then returns it untrimmed.
 * Trimming serves only the blank check: the length counts the surrounding spaces too, in UTF-16
 * units, so most emoji count as two or more.
 */
const requireText = (text: string, longest: number, message: string) => {
  if (text.trim() === "" || text.length > longest) throw new Error(message);
  return text;
};

/** Conversations between people of the platform, their contacts, and the service desk that answers customers. */
export const messagesApi = Object.freeze({
  listConversations: async () =>
    parseInternalConversations(await request(`${messages}/conversations`, { method: "GET" })),
  // Names only the other person in the participants. The list has one id, checked first, and
  // `isGroup` and `title` are fixed, so this method can't start a group.
  createDirectConversation: async (cibleUtilisateurId: number) => {
    const participantUtilisateurIds = [requirePositiveId("cibleUtilisateurId", cibleUtilisateurId)];
    const conversation = { isGroup: false, title: null, participantUtilisateurIds };
    return parseInternalConversation(await request(`${messages}/conversations`, create(conversation)));
  },
  listConversationMessages: async (conversationId: number) =>
    parseMessages(await request(conversationPath(conversationId), read)),
  // Infinity as the longest length leaves only the blank check: " " is refused here, while a very
  // long text goes out and any limit is up to the server.
  sendConversationMessage: async ({ conversationId, content, metadata }: NewMessage) => {
    requireText(content, Number.POSITIVE_INFINITY, "Le contenu du message est obligatoire.");
    return parseMessage(await request(conversationPath(conversationId), create({ content, metadata })));
  },
  markConversationRead: async (conversationId: number) =>
    parseSuccessResult(await request(`${conversationPath(conversationId)}/read`, create())),

  listContacts: async () => parseMessageContacts(await request(`${messages}/contacts`, read)),
  // Both arguments are checked before the URL is built: 1 to 255 characters, not all blank, and a
  // whole limit from 1 to 50. A query of 255 letters with limit 50 passes; a limit of 51 doesn't.
  searchMessageContacts: async (query: string, limit: number) => {
    requireText(query, 255, "La recherche de contacts doit contenir entre 1 et 255 caractères.");
    // The integer test also stops NaN, which would pass both comparisons after it.
    if (!Number.isSafeInteger(limit) || limit < 1 || limit > 50)
      throw new Error("La limite de recherche doit être comprise entre 1 et 50.");
    // URLSearchParams does the escaping, so an `&` in the query can't begin another parameter.
    const parameters = new URLSearchParams({ q: query, limit: String(limit) });
    return parseContactSearchResults(await request(`${messages}/contacts/search?${parameters}`, read));
  },
  // The id is checked first, so with two bad arguments the error is about the id.
  createMessageContactRequest: async ({ cibleUtilisateurId, message }: NewContactRequest) => {
    requirePositiveId("cibleUtilisateurId", cibleUtilisateurId);
    // Null skips the text check and is sent as null. An empty string fails it, and so does a text
    // of 1,001 characters.
    if (message !== null)
      requireText(message, 1000, "Le message de la demande de contact doit contenir entre 1 et 1 000 caractères.");
    return parseContactRequest(await request(`${messages}/contacts/demandes`, create({ cibleUtilisateurId, message })));
  },
  listMessageContactRequests: async (box: "in" | "out", status: ContactRequestStatus) =>
    parseContactRequests(await request(`${messages}/contacts/demandes?${new URLSearchParams({ box, status })}`, read)),
  // Accepting and declining share this call; the boolean in the body makes the difference.
  respondMessageContactRequest: async (demandeContactId: number, answer: { accept: boolean }) => {
    const id = requirePositiveId("demandeContactId", demandeContactId);
    return parseContactRequest(await request(`${messages}/contacts/demandes/${id}/reponse`, create(answer)));
  },

  // From here on: the customer service’s desk, which has no page in this application yet.
  getServiceClientAccess: async () => parseServiceClientAccess(await request(`${desk}/access`, read)),
  getServiceClientOverview: async () => parseServiceClientOverview(await request(`${desk}/overview`, read)),
  listServiceClientAssignees: async (mailbox: Mailbox) =>
    parseServiceClientAssignees(await request(`${desk}/assignees?${new URLSearchParams({ mailbox })}`, read)),
  // The filter goes to `withQuery` whole, so a field added to its type needs no change here.
  listServiceClientConversations: async (filter: ServiceClientConversationFilter) =>
    parseTicketConversations(await request(withQuery(`${desk}/conversations`, filter), read)),
  listServiceClientConversationMessages: async (conversationId: number) =>
    parseMessages(await request(`${ticketPath(conversationId)}/messages`, read)),
  // `reply` isn't checked here, nor are the other JsonObject bodies below: only the ids in the
  // path are. A caller has to build the body the server expects.
  replyToServiceClientConversation: async (conversationId: number, reply: JsonObject) =>
    parseMessage(await request(`${ticketPath(conversationId)}/replies`, create(reply))),
  addServiceClientInternalNote: async (conversationId: number, note: JsonObject) =>
    parseMessage(await request(`${ticketPath(conversationId)}/internal-notes`, create(note))),
  // Answers with a read receipt, whereas `markConversationRead` gets a plain success result; the
  // parsers can't be swapped.
  markServiceClientConversationRead: async (conversationId: number) =>
    parseReadReceipt(await request(`${ticketPath(conversationId)}/read`, create())),
  // This change and the two after it each replace one aspect of the ticket and return the whole
  // parsed conversation, which a caller can show without loading it again.
  assignServiceClientConversation: async (conversationId: number, assignment: JsonObject) =>
    parseTicketConversation(await request(`${ticketPath(conversationId)}/assignment`, replace(assignment))),
  updateServiceClientConversationStatus: async (conversationId: number, change: JsonObject) =>
    parseTicketConversation(await request(`${ticketPath(conversationId)}/status`, replace(change))),
  updateServiceClientConversationPriority: async (conversationId: number, change: JsonObject) =>
    parseTicketConversation(await request(`${ticketPath(conversationId)}/priority`, replace(change))),

  listServiceClientMacros: async (search: MacroSearch) =>
    parseMacros(await request(withQuery(`${desk}/macros`, search), read)),
  createServiceClientMacro: async (macro: JsonObject) => parseMacro(await request(`${desk}/macros`, create(macro))),
  updateServiceClientMacro: async (macroId: number, macro: JsonObject) =>
    parseMacro(await request(macroPath(macroId), replace(macro))),
  // Has a parser of its own, as the answer to a deletion isn't read as a macro.
  deleteServiceClientMacro: async (macroId: number) => parseMacroDeleted(await request(macroPath(macroId), remove)),
  getServiceClientMacroContext: async (conversationId: number) =>
    parseMacroContext(await request(`${ticketPath(conversationId)}/macro-context`, read)),
  // Rendering and applying actions take the same ids and a context, but go to separate endpoints:
  // calling this one doesn't request the variant's actions.
  renderServiceClientMacroVariant: async (macroId: number, macroVariantId: number, context: JsonObject) =>
    parseRenderedMacro(await request(`${variantPath(macroId, macroVariantId)}/render`, create(context))),
  applyServiceClientMacroActions: async (macroId: number, macroVariantId: number, context: JsonObject) =>
    parseMacroApplication(await request(`${variantPath(macroId, macroVariantId)}/actions`, create(context))),

  // An empty query is allowed and is sent as `query=`, unlike in the contact search.
  listServiceClientAdminUtilisateurs: async (query: string) =>
    parseServiceClientStaffMembers(await request(`${staff}?${new URLSearchParams({ query })}`, read)),
  listServiceClientPermissionCatalog: async () =>
    parseServiceClientPermissionCatalog(await request("/admin/systeme/service-client/permissions", read)),
  createServiceClientStaff: async (member: JsonObject) =>
    parseServiceClientStaffMember(await request(staff, create(member))),
  // Access and status have separate endpoints, so a change to one doesn't carry the other. Both
  // return the staff member as parsed from the answer.
  updateServiceClientUtilisateurAccess: async (utilisateurId: number, access: JsonObject) =>
    parseServiceClientStaffMember(await request(`${staffPath(utilisateurId)}/access`, replace(access))),
  updateServiceClientStaffStatus: async (utilisateurId: number, change: JsonObject) =>
    parseServiceClientStaffMember(await request(`${staffPath(utilisateurId)}/status`, replace(change))),
  resendServiceClientStaffInvitation: async (utilisateurId: number) =>
    parseServiceClientStaffMember(await request(`${staffPath(utilisateurId)}/invitation/resend`, create({}))),

  // Goes through the public client, since the invited person may have no account session yet. The
  // token is opaque here: only an empty one is refused, as the path would then end without a
  // token, and encoding keeps a `/` inside it from adding a path segment.
  getServiceClientStaffInvitation: async (token: string) => {
    if (token === "") throw new Error("Le token d’invitation Service client est obligatoire.");
    return parseStaffInvitationPreview(
      await publicClient.request(`${staffInvitations}/${encodeURIComponent(token)}`, read),
    );
  },
  // Unlike the preview, the path has no token; whatever identifies the invitation has to be in
  // `activation`.
  acceptServiceClientStaffInvitation: async (activation: JsonObject) =>
    parseStaffActivation(await publicClient.request(`${staffInvitations}/accept`, create(activation))),
});
