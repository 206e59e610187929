import type { Area } from "@platform/core/area";
import { pageOf } from "@platform/core/http/paging";
import { conversationRoom } from "@platform/core/realtime";
import { invalidField, orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput, recordId } from "@/core/records/inputs";
import { jsonObject } from "@/core/records/json";
import { requireContact } from "./contacts";
import { listInternalConversations, partnerOf, toInternalConversation } from "./messagesInbox";
import { markConversationRead, sendMessage } from "./messagesSending";
import {
  conversations,
  messagesOf,
  openConversation,
  participantsWithNothingRead,
  takesPart,
  toMessage,
} from "./messagesThreads";

const conversationInput = v.object({ participantUtilisateurIds: v.tuple([recordId()]) });
const sendingInput = v.object({ metadata: v.nullish(jsonObject, null) });
const joinInput = v.pipe(v.array(recordId()), v.maxLength(1000));

/** What people of the platform write to each other. */
export const messages: Area = ({ get, post, on }) => {
  get("/api/messages/conversations", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listInternalConversations(store, utilisateurId),
  );
  get("/api/messages/conversations-page", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    const { items, limit, offset, hasMore } = pageOf(listInternalConversations(store, utilisateurId), query, 20);
    return { items, limit, offset, hasMore };
  });
  get("/api/messages/unread-count", userScope, ({ store, utilisateur: { utilisateurId } }) => ({
    unreadCount: listInternalConversations(store, utilisateurId).reduce((sum, { unreadCount }) => sum + unreadCount, 0),
  }));
  get("/api/messages/conversation-summary/:id", userScope, ({ store, utilisateur: { utilisateurId }, params }) => {
    const conversation = findOwnConversation(store, utilisateurId, params.id);
    return toInternalConversation(store, conversation, utilisateurId, messagesOf(store, conversation.conversationId));
  });

  post("/api/messages/conversations", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const [partnerId] = parseInput(conversationInput, body).participantUtilisateurIds;
    const conversation = openDirectConversation(store, utilisateurId, partnerId);
    return toInternalConversation(store, conversation, utilisateurId, messagesOf(store, conversation.conversationId));
  });
  get("/api/messages/:id", userScope, ({ store, utilisateur: { utilisateurId }, params }) =>
    messagesOf(store, findOwnConversation(store, utilisateurId, params.id).conversationId).map(toMessage),
  );
  post("/api/messages/:id", userScope, (context) => {
    const conversation = findOwnConversation(context.store, context.utilisateur.utilisateurId, context.params.id);
    return sendMessage(context, conversation, parseInput(sendingInput, context.body));
  });
  post("/api/messages/:id/read", userScope, (context) => {
    const conversation = findOwnConversation(context.store, context.utilisateur.utilisateurId, context.params.id);
    markConversationRead(context, conversation.conversationId);
    return { success: true };
  });

  on("conversations:join", (context, payload) => {
    for (const id of parseInput(joinInput, payload)) {
      const conversation = context.store(conversations).get(id);
      if (conversation && takesPart(context.store, conversation, context.utilisateur.utilisateurId))
        context.socket.join(conversationRoom(conversation.conversationId));
    }
  });
};

/** A conversation in which the person takes part. */
export const findOwnConversation = (store: Store, utilisateurId: number, id: string | undefined) => {
  const conversation = store(conversations).get(id);
  const isOwn = conversation && takesPart(store, conversation, utilisateurId);
  return orRefuse(isOwn ? conversation : null, "Cette conversation n’existe pas ou ne vous concerne pas.");
};

/** The conversation of two people: the one they have, or a new one if they are in contact. */
export const openDirectConversation = (store: Store, utilisateurId: number, partnerId: number) => {
  if (partnerId === utilisateurId) throw invalidField("recipientId", "Choisissez une autre personne que vous-même.");
  const known = store(conversations).find(
    (conversation) =>
      takesPart(store, conversation, utilisateurId) &&
      partnerOf(store, conversation, utilisateurId)?.utilisateurId === partnerId,
  );
  if (known) return known;
  requireContact(store, utilisateurId, partnerId);
  return openConversation(store, { participants: participantsWithNothingRead(utilisateurId, partnerId) });
};
