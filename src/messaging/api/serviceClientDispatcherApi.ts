/*
 * Takes an agent through a customer request: fetch the current offer, accept it by its id, then
 * set the status of the conversation or resolve it. Offers and conversations have different kinds
 * of id, each checked as its path is built.
 */
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import {
  parseDispatcherAcceptance,
  parseDispatcherOffer,
  parseDispatcherResolution,
  parseDispatcherTaskStatus,
  type TaskStatus,
} from "../records/dispatcher";

const dispatcher = "/api/messages/service-client/dispatcher";

/**
 * Checks 36 characters, hexadecimal or hyphen, but not where the hyphens stand. As no slash can
 * pass, the id stays one path segment.
 */
const offerPath = (offerId: string) => {
  if (!/^[\da-f-]{36}$/i.test(offerId)) throw new Error("L’identifiant de l’offre Service client est invalide.");
  return `${dispatcher}/offers/${offerId}`;
};

/**
 * Has its own check in place of `requirePositiveId`, so the error speaks of the conversation and
 * not of a parameter name.
 */
const conversationPath = (conversationId: number) => {
  if (!Number.isSafeInteger(conversationId) || conversationId < 1)
    throw new Error("La conversation Service client est invalide.");
  return `${dispatcher}/conversations/${conversationId}`;
};

/** The requests of customers, which the service desk hands to its agents one at a time. */
export const serviceClientDispatcherApi = Object.freeze({
  getCurrentOffer: async () => {
    const offer = await utilisateurClient.request(`${dispatcher}/offer`, read);
    // Null is a normal answer, meaning no current offer, and must not reach the parser.
    return offer === null ? null : parseDispatcherOffer(offer);
  },
  acceptOffer: async (offerId: string) =>
    parseDispatcherAcceptance(await utilisateurClient.request(`${offerPath(offerId)}/accept`, create())),
  setConversationStatus: async (conversationId: number, status: TaskStatus) =>
    parseDispatcherTaskStatus(
      await utilisateurClient.request(`${conversationPath(conversationId)}/status`, create({ status })),
    ),
  resolveConversation: async (conversationId: number) =>
    parseDispatcherResolution(await utilisateurClient.request(`${conversationPath(conversationId)}/resolve`, create())),
});
