import { activeEspaceRequest } from "@/core/api/activeEspace";
import { espaceClient } from "@/core/api/espaceClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import type { JsonObject } from "@/core/records/json";
import {
  parseCommunicationsContacts,
  parseCommunicationsInvitations,
  parseEspaceConversationShortcuts,
  parseStartedConversation,
  parseUnifiedConversation,
  parseUnifiedConversations,
  type UnifiedChannel,
} from "../records/communications";
import { parseMessage, parseMessages } from "../records/messages";
import { publicEspacesApi } from "./publicEspacesApi";

/** The person's own conversations, or those of the active workspace. */
export type CommunicationsScope = "personal" | "espace";

/** The server wants the header on every request, also on those without a body. */
const send = (request: typeof activeEspaceRequest, path: string, init: RequestInit) =>
  request(`/api/messages/communications/${path}`, { ...init, headers: { "content-type": "application/json" } });

const communicationsUserRequest = (path: string, init: RequestInit) => send(utilisateurClient.request, path, init);
const communicationsScopedRequest = (scope: CommunicationsScope, suffix: string, init: RequestInit) =>
  send(scope === "espace" ? activeEspaceRequest : utilisateurClient.request, scope + suffix, init);

const encode = encodeURIComponent;

/** The conversations of every channel, and the search for contacts and workspaces. */
export const communicationsApi = Object.freeze({
  list: (scope: CommunicationsScope, offset: number, search: string, channel: UnifiedChannel | null) =>
    communicationsScopedRequest(
      scope,
      `?offset=${offset}&search=${encode(search)}${channel === null ? "" : `&channel=${encode(channel)}`}`,
      read,
    ).then(parseUnifiedConversations),
  summary: (scope: CommunicationsScope, conversationId: number) =>
    communicationsScopedRequest(scope, `/${conversationId}/summary`, read).then(parseUnifiedConversation),
  /** The newest messages, or those before the given one. */
  messages: (scope: CommunicationsScope, conversationId: number, before: number | null = null) =>
    communicationsScopedRequest(scope, `/${conversationId}${before === null ? "" : `?before=${before}`}`, read).then(
      parseMessages,
    ),
  /** Idempotent: the server stores one message for each `requestId`. */
  send: (scope: CommunicationsScope, conversationId: number, content: string, requestId: string) =>
    communicationsScopedRequest(scope, `/${conversationId}`, create({ content, requestId })).then(parseMessage),

  /** For a reader, who needn't be a member of the library's workspace. `reference` is the work they ask about. */
  startAssistant: (espaceId: number, reference: JsonObject | null) =>
    send(espaceClient(espaceId).request, "assistant", create({ reference })).then(parseStartedConversation),
  startPersonal: (recipientId: number) =>
    communicationsUserRequest("personal", create({ recipientId })).then(parseStartedConversation),
  espaceHistory: () => communicationsUserRequest("personal/history", read).then(parseEspaceConversationShortcuts),

  invitations: () => communicationsUserRequest("invitations", read).then(parseCommunicationsInvitations),
  invite: (recipientId: number) => communicationsUserRequest("invitations", create({ recipientId })),
  respond: (invitationId: number, accept: boolean) =>
    communicationsUserRequest(`invitations/${invitationId}`, create({ accept })),
  contacts: (q: string) => communicationsUserRequest(`contacts?q=${encode(q)}`, read).then(parseCommunicationsContacts),
  spaces: publicEspacesApi.search,
});
