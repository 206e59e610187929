import { answerReader } from "@platform/areas/mediatheques/demandes/simulatedAssistant";
import type { RouteContext } from "@platform/core/area";
import type { UserCaller } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import * as v from "valibot";
import { parseInput, requiredText } from "@/core/records/inputs";
import type { JsonObject } from "@/core/records/json";
import {
  addMessage,
  audienceOf,
  type Conversation,
  conversations,
  messageRecords,
  messagesOf,
  type NewMessage,
  participantsWithNothingRead,
  readUpTo,
  takesPart,
  toMessage,
} from "./messagesThreads";

type Telling = Pick<Services, "store" | "realtime">;

/** Keeps a message and tells everybody whom it concerns. */
export const deliverMessage = ({ store, realtime }: Telling, conversation: Conversation, message: NewMessage) => {
  const { conversationId, participants } = conversation;
  const delivered = toMessage(addMessage(store, conversationId, message));
  realtime.toConversation(conversationId, "message:new", { message: delivered });
  for (const utilisateurId of audienceOf(store, conversation)) {
    realtime.toUser(utilisateurId, "communications:changed", { conversationId });
    if (utilisateurId === delivered.utilisateurId)
      realtime.toUser(utilisateurId, "message:changed", { conversationId });
    else if (participants.some((participant) => participant.utilisateurId === utilisateurId))
      realtime.toUser(utilisateurId, "message:notify", { conversationId, message: delivered });
  }
  return delivered;
};

export const messageInput = v.object({ content: requiredText(20_000) });
const questionInput = v.object({ content: requiredText(2000) });

/** How a message goes on its way in each channel. Nothing leaves this machine: customers get theirs at once. */
const departures = {
  brevantil: { kind: "internal", deliveryStatus: null },
  email: { kind: "emailReply", deliveryStatus: "sent" },
  facebook: { kind: "facebookReply", deliveryStatus: "sent" },
} as const;

type SentMessage = { metadata?: JsonObject | null; requestId?: string | null };

/** Sends what the person wrote; the same `requestId` in the same conversation brings back the message sent before. */
export const sendMessage = (
  context: RouteContext & UserCaller,
  conversation: Conversation,
  { metadata = null, requestId = null }: SentMessage,
) => {
  const { store, body, reply, utilisateur } = context;
  const { conversationId, assistant, channel } = conversation;
  const { utilisateurId } = utilisateur;
  const { content } = parseInput(assistant ? questionInput : messageInput, body);
  const sentBefore = requestId && store(messageRecords).find({ conversationId, utilisateurId, requestId });
  if (sentBefore) return toMessage(sentBefore);

  const joined = takesPart(store, conversation, utilisateurId)
    ? conversation
    : store(conversations).change(conversationId, {
        participants: [...conversation.participants, ...participantsWithNothingRead(utilisateurId)],
      });
  const message = { utilisateurId, content, metadata, requestId, ...departures[channel] };
  if (!assistant) return deliverMessage(context, joined, message);

  const question = deliverMessage(context, joined, { ...message, deliveryStatus: "queued" });
  store.afterCommit(() =>
    reply.raw.once("close", () => store.transaction(() => answerQuestion(context, joined, question.messageId))),
  );
  return question;
};

const answerQuestion = (context: Telling, conversation: Conversation, questionId: number) => {
  const { store } = context;
  const { utilisateurId, content } = store(messageRecords).change(questionId, { deliveryStatus: "sent" });
  const { espaceId } = conversation;
  deliverMessage(context, conversation, {
    kind: "assistant",
    content: answerReader(store, { espaceId, utilisateurId, content }),
  });
};

/** Notes that the person has the end of the conversation in front of them. */
export const markConversationRead = (
  { store, realtime, utilisateur }: Telling & UserCaller,
  conversationId: number,
) => {
  const { utilisateurId } = utilisateur;
  const lastMessageId = messagesOf(store, conversationId).at(-1)?.messageId ?? 0;
  if (readUpTo(store, conversationId, utilisateurId, lastMessageId))
    realtime.toUser(utilisateurId, "message:read", { conversationId });
};
