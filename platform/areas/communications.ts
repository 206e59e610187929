/*
 * Answers the routes by which a person lists, reads and answers conversations, once for their own
 * and once for those of a workspace. Each request is turned into a Viewer, whose `espaceId` is
 * null in the personal view and drives the visibility rules lower down. A list keeps what
 * `isListed` accepts; a single conversation goes through `findVisible`, which is wider, and a
 * reply must pass `canReply` as well. Summaries, list rows and shortcuts are shaped by
 * `toUnifiedConversation` from the stored messages.
 */
import {
  type EspaceConversationShortcut,
  type UnifiedChannel,
  type UnifiedConversation,
  unifiedChannels,
} from "@/messaging/records/communications";
import { espaces, membres, personName } from "../core/accounts";
import type { Area, RouteContext } from "../core/area";
import { choice, optionalText } from "../core/form";
import { isModuleActive } from "../core/modules";
import { orRefuse, Refusal } from "../core/refusal";
import { espaceScope, type UserCaller, userScope } from "../core/scopes";
import type { Store } from "../core/store";
import { openDirectConversation } from "./messages";
import { partnerOf } from "./messagesInbox";
import { markConversationRead, sendMessage } from "./messagesSending";
import {
  audienceOf,
  type Conversation,
  conversations,
  messageRecords,
  messagesOf,
  openConversation,
  participantsWithNothingRead,
  type StoredMessage,
  takesPart,
  toMessage,
} from "./messagesThreads";

/** A person looking at their own conversations, or at those of a workspace. */
type Viewer = { store: Store; utilisateurId: number; espaceId: number | null };

const conversationsPage = 100;
const messagesPage = 50;

/** Every conversation that a person may see, whatever its channel. */
export const communications: Area = ({ get, post }) => {
  // Registers the same four routes under one root, so both views keep the same behaviour.
  // `espaceIdOf` is what sets them apart inside the handlers: it gives null for the personal view
  // and the caller's workspace for the other.
  const answerScope = <Caller extends UserCaller>(
    scope: "personal" | "espace",
    callerScope: Parameters<typeof get<Caller>>[1],
    espaceIdOf: (caller: Caller) => number | null,
  ) => {
    const root = `/api/messages/communications/${scope}`;
    const viewerOf = (context: RouteContext & Caller): Viewer => ({
      store: context.store,
      utilisateurId: context.utilisateur.utilisateurId,
      espaceId: espaceIdOf(context),
    });
    get(root, callerScope, (context) => listConversations(viewerOf(context), context.query));
    get(`${root}/:id/summary`, callerScope, (context) => {
      const viewer = viewerOf(context);
      const conversation = findVisible(viewer, context.params.id);
      return toUnifiedConversation(viewer, conversation, messagesOf(context.store, conversation.conversationId));
    });
    get(`${root}/:id`, callerScope, (context) => {
      // Comes before anything is marked as read: a conversation that the person may not see is
      // refused here and stays untouched.
      const { conversationId } = findVisible(viewerOf(context), context.params.id);
      // Without `before` the bound is infinite, so each id passes and the slice keeps the last 50
      // messages. With `before=120` it keeps the last 50 among those whose id is under 120, and
      // nothing is marked as read.
      const before = Number(context.query.before ?? Number.POSITIVE_INFINITY);
      // Nothing else tells that the person has read the conversation.
      if (context.query.before === undefined) markConversationRead(context, conversationId);
      return messagesOf(context.store, conversationId)
        .filter(({ messageId }) => messageId < before)
        .slice(-messagesPage)
        .map(toMessage);
    });
    post(`${root}/:id`, callerScope, (context) => {
      const viewer = viewerOf(context);
      const conversation = findVisible(viewer, context.params.id);
      // Seeing is not enough to write: somebody may reach a colleague's assistant conversation
      // through the workspace list, and is stopped here.
      if (!canReply(viewer, conversation))
        throw new Refusal(403, "forbidden", "Vous pouvez lire cette conversation, mais pas y répondre.");
      return sendMessage(context, conversation, { requestId: optionalText(context.body, "requestId") });
    });
  };
  answerScope("personal", userScope, () => null);
  answerScope("espace", espaceScope, ({ espace }) => espace.espaceId);

  post("/api/messages/communications/personal", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const { conversationId } = openDirectConversation(store, utilisateurId, Number(body.recipientId));
    return { conversationId };
  });
  get("/api/messages/communications/personal/history", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listShortcuts({ store, utilisateurId, espaceId: null }),
  );
  post("/api/messages/communications/assistant", espaceScope, ({ store, espace, utilisateur: { utilisateurId } }) => {
    const { espaceId, nom } = espace;
    // Checked before the search below, so an assistant conversation that exists already is not
    // handed out either while the module is inactive.
    if (!isModuleActive(store, espaceId, "mediatheques"))
      throw new Refusal(403, "moduleAccessDenied", "Cet espace n’a pas de médiathèque.");
    // Asking again returns the same conversation instead of opening a second one. `takesPart` is
    // needed because other members of the workspace may have an assistant conversation of their
    // own there.
    const known = store(conversations).find(
      (conversation) =>
        conversation.assistant && conversation.espaceId === espaceId && takesPart(store, conversation, utilisateurId),
    );
    const { conversationId } =
      known ??
      openConversation(store, {
        assistant: true,
        espaceId,
        title: `Assistant de ${nom}`,
        participants: participantsWithNothingRead(utilisateurId),
      });
    return { conversationId };
  });
};

/**
 * A null `espaceId` has no colleagues. Membership must be active, so a direct conversation leaves
 * the workspace's list once one of its participants is no longer an active member.
 */
const isColleague = ({ store, espaceId }: Viewer, utilisateurId: number) =>
  espaceId !== null && store(membres).find({ espaceId, utilisateurId, status: "active" }) !== undefined;

/** In a workspace: what belongs to it, and what its members write to each other. Elsewhere: the person's own. */
const isListed = (viewer: Viewer, conversation: Conversation) => {
  const { espaceId, utilisateurId, store } = viewer;
  // Being in the audience is required in both views; the lines below only decide in which list the
  // conversation appears.
  if (!audienceOf(store, conversation).has(utilisateurId)) return false;
  // An assistant conversation belongs to a workspace, yet its reader also finds it in the personal
  // list. Other workspace conversations stay out of it and are offered by `listShortcuts`.
  if (espaceId === null) return conversation.espaceId === null || isReader(viewer, conversation);
  if (conversation.espaceId !== null) return conversation.espaceId === espaceId;
  // A conversation tied to no workspace is listed here when its participants are all active
  // members. Two colleagues therefore see their direct conversation both in the personal list and
  // in that of a workspace they share.
  return conversation.participants.every((participant) => isColleague(viewer, participant.utilisateurId));
};

/** Whoever takes part can open a conversation from anywhere: links lead to it from both sides. */
const findVisible = (viewer: Viewer, id: unknown) => {
  // An id that matches nothing and a conversation that the person may not see end in the same
  // refusal, so the answer doesn't tell the two apart.
  const conversation = viewer.store(conversations).get(Number(id));
  const isVisible =
    conversation && (takesPart(viewer.store, conversation, viewer.utilisateurId) || isListed(viewer, conversation));
  return orRefuse(isVisible ? conversation : null, "Cette conversation n’existe pas ou ne vous concerne pas.");
};

/** Whether it is the person to whom the assistant answers. */
const isReader = ({ store, utilisateurId }: Viewer, conversation: Conversation) =>
  conversation.assistant && takesPart(store, conversation, utilisateurId);

/** The assistant answers its reader; the workspace looks on. */
const canReply = (viewer: Viewer, conversation: Conversation) =>
  !conversation.assistant || isReader(viewer, conversation);

/**
 * These labels are part of the searched text. Two channels share one, so searching for it finds
 * conversations of both; the `channel` filter is what separates them.
 */
const channelNames: Record<UnifiedChannel, string> = {
  brevantil: "Brevantil",
  email: "Brevantil",
  facebook: "Facebook Messenger",
};

const listConversations = (viewer: Viewer, query: Record<string, string | undefined>) => {
  const channel = query.channel === undefined ? null : choice(query, "channel", unifiedChannels);
  // An absent or blank search becomes an empty string, which every text includes, so it filters
  // nothing. Both sides are lowered with French rules before they are compared.
  const wanted = (query.search ?? "").trim().toLocaleLowerCase("fr");
  const offset = Number(query.offset ?? 0);
  // Read once and shared by all the rows, rather than once for each conversation.
  const messages = viewer.store(messageRecords).all();
  // Filtering and sorting come before the slice, so `offset` counts matching rows, latest change
  // first: an offset of 100 gives the 101st to the 200th match. A null last message adds no text
  // to the search, as `join` writes null as nothing.
  return viewer
    .store(conversations)
    .where((conversation) => isListed(viewer, conversation))
    .map((conversation) => toUnifiedConversation(viewer, conversation, messages))
    .filter((conversation) => channel === null || conversation.channel === channel)
    .filter(({ title, lastMessage, ...conversation }) =>
      [title, channelNames[conversation.channel], lastMessage].join(" ").toLocaleLowerCase("fr").includes(wanted),
    )
    .sort((one, other) => Date.parse(other.updatedAt) - Date.parse(one.updatedAt))
    .slice(offset, offset + conversationsPage);
};

/**
 * A stored title wins. Otherwise the name depends on who is looking, since the partner is worked
 * out from the viewer's id.
 */
const titleOf = ({ store, utilisateurId }: Viewer, conversation: Conversation) => {
  const partner = partnerOf(store, conversation, utilisateurId);
  return conversation.title ?? (partner ? personName(partner) : "Conversation");
};

/** The words of a message without their markup, for one line of a list. */
const toPlainText = ({ content, contentType }: StoredMessage) =>
  (contentType === "html" ? content.replace(/<[^>]*>/g, " ") : content).replace(/\s+/g, " ").trim();

const toUnifiedConversation = (
  viewer: Viewer,
  conversation: Conversation,
  messages: StoredMessage[],
): UnifiedConversation => {
  const { conversationId, channel, espaceId, assistant, dateModification } = conversation;
  // Takes the last match in the order given, so `messages` must run from oldest to newest; it may
  // hold those of other conversations too. Tags become spaces in the preview, so
  // "<p>Oui</p><p>Merci</p>" reads "Oui Merci", and a message made of tags alone gives null.
  const last = messages.findLast((message) => message.conversationId === conversationId);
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
const listShortcuts = (viewer: Viewer): EspaceConversationShortcut[] => {
  const messages = viewer.store(messageRecords).all();
  // Assistant conversations are left out because `isListed` already admits them to the personal
  // list through `isReader`.
  return viewer
    .store(conversations)
    .where((conversation) => !conversation.assistant && takesPart(viewer.store, conversation, viewer.utilisateurId))
    .flatMap((conversation) => {
      // A conversation outside any workspace, or whose workspace is not found, yields an empty
      // array, which `flatMap` drops.
      const espace = conversation.espaceId === null ? undefined : viewer.store(espaces).get(conversation.espaceId);
      if (!espace) return [];
      const { conversationId, title, lastMessage, updatedAt } = toUnifiedConversation(viewer, conversation, messages);
      const { espaceId, nom: nomEspace, sousDomaine } = espace;
      return [{ conversationId, espaceId, nomEspace, sousDomaine, title, lastMessage, updatedAt }];
    });
};
