import { personName, utilisateurs } from "@platform/core/accounts";
import type { Store } from "@platform/core/store";
import type { InternalConversation } from "@/messaging/records/messages";
import { type Conversation, conversations, groupMessages, type StoredMessage, takesPart } from "./messagesThreads";

const isInternal = ({ channel, assistant }: Conversation) => channel === "brevantil" && !assistant;

/** The other one of a conversation between two people. */
export const partnerOf = (store: Store, conversation: Conversation, utilisateurId: number) => {
  const partner = conversation.participants.find((participant) => participant.utilisateurId !== utilisateurId);
  const isDirect = isInternal(conversation) && !conversation.isGroup;
  return isDirect && partner ? store(utilisateurs).get(partner.utilisateurId) : undefined;
};

/** A person's conversations with people of the platform, the latest first. */
export const listInternalConversations = (store: Store, utilisateurId: number) => {
  const messages = groupMessages(store);
  return store(conversations)
    .where((conversation) => isInternal(conversation) && takesPart(store, conversation, utilisateurId))
    .map((conversation) =>
      toInternalConversation(store, conversation, utilisateurId, messages.get(conversation.conversationId) ?? []),
    )
    .sort((one, other) => Date.parse(other.dateModification) - Date.parse(one.dateModification));
};

/** A conversation with its messages, as one of those who take part sees it. */
export const toInternalConversation = (
  store: Store,
  conversation: Conversation,
  utilisateurId: number,
  messages: StoredMessage[],
): InternalConversation => {
  const { conversationId, isGroup, title, participants, dateCreation, dateModification } = conversation;
  const last = messages.at(-1);
  const partner = partnerOf(store, conversation, utilisateurId);
  const name = partner ? personName(partner) : null;
  const photo = partner?.photo ?? null;
  const { readMessageId } = participants.find((other) => other.utilisateurId === utilisateurId) ?? { readMessageId: 0 };
  return {
    conversationId,
    isGroup,
    title,
    dateCreation,
    dateModification,
    category: "internal",
    partenaireUtilisateurId: partner?.utilisateurId ?? null,
    partenaireVerified: partner?.verified ?? false,
    avatarPath: photo,
    partenaireLabel: name,
    displayTitle: title ?? name,
    lastMessage: last ? toMessagePreview(last) : null,
    lastCreatedAt: last?.dateCreation ?? null,
    unreadCount: messages.filter(
      (message) => message.messageId > readMessageId && message.utilisateurId !== utilisateurId,
    ).length,
    photoProfil: photo,
  };
};

export const toMessagePreview = ({
  messageId,
  utilisateurId,
  kind,
  content,
  contentType,
  dateCreation,
}: StoredMessage) => ({ messageId, utilisateurId, kind, content, contentType, dateCreation });
