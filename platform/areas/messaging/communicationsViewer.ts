import { espaces, personName, utilisateurs } from "@platform/core/accounts";
import { choice } from "@platform/core/http/inputs";
import { pageOf } from "@platform/core/http/paging";
import { orRefuse } from "@platform/core/refusal";
import { espaceScope, type Scope, type UserCaller, userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import {
  type EspaceConversationShortcut,
  type UnifiedChannel,
  type UnifiedConversation,
  unifiedChannels,
} from "@/messaging/records/communications";
import { partnerOf } from "./messagesInbox";
import {
  audienceOf,
  type Conversation,
  conversations,
  groupMessages,
  messagesOf,
  type StoredMessage,
  takesPart,
} from "./messagesThreads";

/** A person looking at their own conversations, or at those of a workspace. */
type Viewer = { store: Store; utilisateurId: number; espaceId: number | null };
type ViewerCaller = UserCaller & { viewer: Viewer };

const personalViewer: Scope<ViewerCaller> = (request, services) => {
  const caller = userScope(request, services);
  const { utilisateurId } = caller.utilisateur;
  return { ...caller, viewer: { store: services.store, utilisateurId, espaceId: null } };
};

const espaceViewer: Scope<ViewerCaller> = (request, services) => {
  const { espace, ...caller } = espaceScope(request, services);
  const { utilisateurId } = caller.utilisateur;
  return { ...caller, viewer: { store: services.store, utilisateurId, espaceId: espace.espaceId } };
};

export const viewerScopes = { personal: personalViewer, espace: espaceViewer };

const conversationsPage = 100;

/** What people write to the person is with them everywhere; a workspace adds what belongs to it. */
const isListed = (viewer: Viewer, conversation: Conversation) => {
  const { espaceId, utilisateurId, store } = viewer;
  if (!audienceOf(store, conversation).has(utilisateurId)) return false;
  if (conversation.espaceId === null) return true;
  return espaceId === null ? isReader(viewer, conversation) : conversation.espaceId === espaceId;
};

/** Whoever takes part can open a conversation from anywhere: links lead to it from both sides. */
export const findVisible = (viewer: Viewer, id: string | undefined) => {
  const conversation = viewer.store(conversations).get(id);
  const isVisible =
    conversation && (takesPart(viewer.store, conversation, viewer.utilisateurId) || isListed(viewer, conversation));
  return orRefuse(isVisible ? conversation : null, "Cette conversation n’existe pas ou ne vous concerne pas.");
};

/** Whether it is the person to whom the assistant answers. */
const isReader = ({ store, utilisateurId }: Viewer, conversation: Conversation) =>
  conversation.assistant && takesPart(store, conversation, utilisateurId);

/** The assistant answers its reader; the workspace looks on. */
export const canReply = (viewer: Viewer, conversation: Conversation) =>
  !conversation.assistant || isReader(viewer, conversation);

const channelNames: Record<UnifiedChannel, string> = {
  brevantil: "Brevantil",
  email: "Brevantil",
  facebook: "Facebook Messenger",
};

const listQuery = v.object({ channel: v.optional(choice(unifiedChannels)), search: v.optional(v.string()) });

export const listConversations = (viewer: Viewer, query: Record<string, string | undefined>) => {
  const { channel, search } = parseInput(listQuery, query);
  const messages = groupMessages(viewer.store);
  const listed = viewer
    .store(conversations)
    .where((conversation) => isListed(viewer, conversation))
    .map((conversation) =>
      toUnifiedConversation(viewer, conversation, messages.get(conversation.conversationId)?.at(-1)),
    )
    .filter((conversation) => !channel || conversation.channel === channel)
    .sort((one, other) => Date.parse(other.updatedAt) - Date.parse(one.updatedAt));
  const found = searchRows(listed, search, (row) => [row.title, channelNames[row.channel], row.lastMessage]);
  return pageOf(found, query, conversationsPage).items;
};

const titleOf = (viewer: Viewer, conversation: Conversation) => {
  const { store, utilisateurId } = viewer;
  // To the team, all that the assistant holds would have the same title.
  const reader =
    !canReply(viewer, conversation) && store(utilisateurs).get(conversation.participants[0]?.utilisateurId);
  if (reader) return personName(reader);
  const partner = partnerOf(store, conversation, utilisateurId);
  return conversation.title ?? (partner ? personName(partner) : "Conversation");
};

/** The words of a message without their markup, for one line of a list. */
const toPlainText = ({ content, contentType }: StoredMessage) =>
  (contentType === "html" ? content.replace(/<[^<>]*>/g, " ") : content).replace(/\s+/g, " ").trim();

export const summarizeConversation = (viewer: Viewer, id: string | undefined) => {
  const conversation = findVisible(viewer, id);
  return toUnifiedConversation(viewer, conversation, messagesOf(viewer.store, conversation.conversationId).at(-1));
};

const toUnifiedConversation = (
  viewer: Viewer,
  conversation: Conversation,
  last: StoredMessage | undefined,
): UnifiedConversation => {
  const { conversationId, channel, espaceId, assistant, dateModification } = conversation;
  return {
    conversationId,
    title: titleOf(viewer, conversation),
    channel,
    espaceId,
    assistant,
    canReply: canReply(viewer, conversation),
    lastMessage: (last && toPlainText(last)) || null,
    updatedAt: dateModification,
  };
};

/** What the person takes part in inside their workspaces, to find it from outside. */
export const listShortcuts = (viewer: Viewer): EspaceConversationShortcut[] => {
  const messages = groupMessages(viewer.store);
  return viewer
    .store(conversations)
    .where((conversation) => !conversation.assistant && takesPart(viewer.store, conversation, viewer.utilisateurId))
    .flatMap((conversation) => {
      const espace = viewer.store(espaces).get(conversation.espaceId);
      if (!espace) return [];
      const { conversationId, title, lastMessage, updatedAt } = toUnifiedConversation(
        viewer,
        conversation,
        messages.get(conversation.conversationId)?.at(-1),
      );
      const { espaceId, nom: nomEspace, sousDomaine } = espace;
      return [{ conversationId, espaceId, nomEspace, sousDomaine, title, lastMessage, updatedAt }];
    });
};
