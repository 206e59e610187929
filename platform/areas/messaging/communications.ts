import { selectedWorks, selectWorks } from "@platform/areas/mediatheques/demandes/selections";
import { requireHeldWork } from "@platform/areas/mediatheques/lecteurs/readerCatalogue";
import { espaceReaderScope, type ReaderCaller } from "@platform/areas/mediatheques/lecteurs/readerScope";
import type { Area, RouteContext } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import { Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import * as v from "valibot";
import { optionalText, parseInput, recordId } from "@/core/records/inputs";
import { type CatalogueReference, catalogueReference } from "@/modules/mediatheques/records/catalogue";
import {
  canReply,
  findVisible,
  listConversations,
  listShortcuts,
  summarizeConversation,
  viewerScopes,
} from "./communicationsViewer";
import { openDirectConversation } from "./messages";
import { deliverMessage, markConversationRead, sendMessage } from "./messagesSending";
import {
  type Conversation,
  conversations,
  messagesOf,
  openConversation,
  participantsWithNothingRead,
  takesPart,
  toMessage,
} from "./messagesThreads";

const messagesPage = 50;

const threadQuery = v.object({ before: v.optional(queryNumber) });
const sendingInput = v.object({ requestId: optionalText(1000) });
const recipientInput = v.object({ recipientId: recordId() });
const assistantInput = v.object({ reference: v.nullish(catalogueReference) });

/** Every conversation that a person may see, whatever its channel. */
export const communications: Area = ({ get, post }) => {
  for (const [name, scope] of Object.entries(viewerScopes)) {
    const root = `/api/messages/communications/${name}`;
    get(root, scope, ({ viewer, query }) => listConversations(viewer, query));
    get(`${root}/:id/summary`, scope, ({ viewer, params }) => summarizeConversation(viewer, params.id));
    get(`${root}/:id`, scope, (context) => {
      const { store, viewer, params, query } = context;
      const { conversationId } = findVisible(viewer, params.id);
      // Nothing else tells that the person has read the conversation.
      if (query.before === undefined) markConversationRead(context, conversationId);
      const { before = Number.POSITIVE_INFINITY } = parseInput(threadQuery, query);
      return messagesOf(store, conversationId)
        .filter(({ messageId }) => messageId < before)
        .slice(-messagesPage)
        .map(toMessage);
    });
    post(`${root}/:id`, scope, (context) => {
      const conversation = findVisible(context.viewer, context.params.id);
      if (!canReply(context.viewer, conversation))
        throw new Refusal(403, "forbidden", "Vous pouvez lire cette conversation, mais pas y répondre.");
      return sendMessage(context, conversation, parseInput(sendingInput, context.body));
    });
  }

  get("/api/messages/communications/personal/history", viewerScopes.personal, ({ viewer }) => listShortcuts(viewer));
  post("/api/messages/communications/personal", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const { conversationId } = openDirectConversation(
      store,
      utilisateurId,
      parseInput(recipientInput, body).recipientId,
    );
    return { conversationId };
  });
  post("/api/messages/communications/assistant", espaceReaderScope, (context) => {
    const { store, espace, utilisateur, body } = context;
    const { espaceId, nom } = espace;
    const { utilisateurId } = utilisateur;
    const { reference } = parseInput(assistantInput, body);
    const known = store(conversations).find(
      (conversation) =>
        conversation.assistant && conversation.espaceId === espaceId && takesPart(store, conversation, utilisateurId),
    );
    const conversation =
      known ??
      openConversation(store, {
        assistant: true,
        espaceId,
        title: `Assistant de ${nom}`,
        participants: participantsWithNothingRead(utilisateurId),
      });
    if (reference) selectAskedWork(context, conversation, reference);
    return { conversationId: conversation.conversationId };
  });
};

/** The assistant puts the work that a reader asks about into their selection. */
const selectAskedWork = (
  context: RouteContext & ReaderCaller,
  conversation: Conversation,
  reference: CatalogueReference,
) => {
  const { store, own, realtime, utilisateur } = context;
  const { utilisateurId } = utilisateur;
  const selected = selectedWorks(own, utilisateurId);
  const { entityId, titrePrincipal } = requireHeldWork(store, own, reference);
  const isKnown = selected.includes(entityId);
  if (!isKnown) {
    selectWorks(own, utilisateurId, [...selected, entityId]);
    realtime.toUser(utilisateurId, "mediathequeSelectionChanged", { espaceId: own.espaceId });
  }
  const outcome = isKnown
    ? `« ${titrePrincipal} » est déjà dans votre sélection.`
    : `J’ai ajouté « ${titrePrincipal} » à votre sélection.`;
  deliverMessage(context, conversation, {
    kind: "assistant",
    content: `${outcome} Pour demander vos contenus, ouvrez « Ma sélection » dans la médiathèque et confirmez votre demande.`,
  });
};
