/*
 * Offers each agent one untaken request at a time and lets them accept it, change its status or
 * resolve it. Offers are stored with an expiry, but no timer runs: whether one still counts is
 * worked out whenever offers are read, from its expiry and the state of its ticket. Agents fetch
 * their offer themselves; a realtime event after an acceptance or a resolution tells them to ask
 * again. Changing a ticket is therefore enough to end an offer for it.
 */
import { randomUUID } from "node:crypto";
import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { orRefuse, Refusal } from "@platform/core/refusal";
import type { UserCaller } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import { collection, type Store } from "@platform/core/store";
import { inMinutes, isPast, now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { type DispatcherOffer, taskStatuses } from "@/messaging/records/dispatcher";
import { statusesOf } from "@/messaging/records/serviceClient";
import { agents, deskScope } from "./serviceClientAgents";
import { findTicket, listReadable } from "./serviceClientDesk";
import { changeTicketStatus, settledStatusOf } from "./serviceClientSatisfaction";
import { tickets } from "./serviceClientTickets";

/** A request that is held out to one agent for a moment. */
type Offer = Omit<DispatcherOffer, "mailbox"> & { offerNumber: number; utilisateurId: number };
const offers = collection<Offer>()("deskOffers", "offerNumber");

/**
 * An offer made at 10:00 lapses at 10:02, and the request can then go to anybody, including the
 * same agent again.
 */
const offerMinutes = 2;
const dispatcher = "/api/messages/service-client/dispatcher";

const statusInput = v.object({ status: choice(taskStatuses) });

/** Hands the requests that nobody has taken to the agents, one at a time. */
export const serviceClientDispatcher: Area = ({ get, post }) => {
  get(`${dispatcher}/offer`, deskScope, ({ store, utilisateur }): DispatcherOffer | null => {
    // Asking repeatedly returns the same offer while it is live. A new one is made only when there
    // is none, which keeps each agent to one at a time.
    const offer = findLiveOffer(store, utilisateur) ?? offerNext(store, utilisateur);
    if (!offer) return null;
    const { offerId, conversationId, offeredAt, expiresAt } = offer;
    const { mailbox } = store(tickets).require(conversationId, "Cette demande n’existe plus.");
    // Picks the public members, leaving out the offer's number and holder; the mailbox comes from
    // the ticket because offers don't store it.
    return { offerId, conversationId, mailbox, offeredAt, expiresAt };
  });

  post(`${dispatcher}/offers/:offerId/accept`, deskScope, (context) => {
    const { store, utilisateur, params } = context;
    // Looks for the caller's own live offer and then compares ids. An offer that lapsed, belongs
    // to somebody else or concerns a request taken meanwhile ends in the same refusal.
    const offer = findLiveOffer(store, utilisateur);
    const { conversationId } = orRefuse(
      offer?.offerId === params.offerId ? offer : null,
      "Cette demande ne vous est plus proposée.",
    );
    const { utilisateurId } = utilisateur;
    // Either change makes isWaiting false, so the offer stops being live without being deleted.
    const { status } = store(tickets).change(conversationId, { assignedUtilisateurId: utilisateurId, status: "open" });
    // Must follow the change: agents who ask again at once would otherwise still find the old
    // state.
    tellAgents(context);
    return { conversationId, status };
  });
  post(`${dispatcher}/conversations/:id/status`, deskScope, (context) => {
    // Asks for the right to reply, where the desk's own status route asks for the right to manage.
    const ticket = findTicket(context, "reply");
    const { status } = parseInput(statusInput, context.body);
    // The schema accepts each of taskStatuses, but a mailbox may allow fewer, which only the
    // ticket can tell.
    if (!statusesOf[ticket.mailbox].includes(status))
      throw new Refusal(409, "invalidState", "Une demande de contact ne se met pas en attente.");
    changeTicketStatus(context, ticket, status);
    return { conversationId: ticket.conversationId, status };
  });
  post(`${dispatcher}/conversations/:id/resolve`, deskScope, (context) => {
    const ticket = findTicket(context, "reply");
    // The final status depends on the ticket, so the caller doesn't send one.
    changeTicketStatus(context, ticket, settledStatusOf(ticket));
    tellAgents(context);
    return { conversationId: ticket.conversationId, promotedConversationId: null };
  });
};

/**
 * A ticket that no longer exists counts as not waiting, because its status is then undefined.
 */
const isWaiting = (store: Store, conversationId: number) => {
  const ticket = store(tickets).get(conversationId);
  return ticket?.status === "new" && ticket.assignedUtilisateurId === null;
};

/**
 * Both conditions are needed. If a colleague assigns the request at the desk 30 seconds after it
 * was offered, the offer ends there, although 90 seconds remain.
 */
const liveOffers = (store: Store) =>
  store(offers).where(({ expiresAt, conversationId }) => !isPast(expiresAt) && isWaiting(store, conversationId));

const findLiveOffer = (store: Store, { utilisateurId }: UserCaller["utilisateur"]) =>
  liveOffers(store).find((offer) => offer.utilisateurId === utilisateurId);

/** Holds out the oldest request that no other agent is thinking about. */
const offerNext = (store: Store, utilisateur: UserCaller["utilisateur"]) => {
  // Covers live offers of all agents, so that two of them are never shown the same request at
  // once.
  const heldOut = liveOffers(store).map(({ conversationId }) => conversationId);
  // Takes the first match in the order of listReadable, so sorting differently there would change
  // which request is offered next. Mailboxes the agent can't read are already left out.
  const next = listReadable(store, utilisateur).find(
    ({ conversationId }) => isWaiting(store, conversationId) && !heldOut.includes(conversationId),
  );
  return (
    next &&
    store(offers).add({
      offerId: randomUUID(),
      conversationId: next.conversationId,
      utilisateurId: utilisateur.utilisateurId,
      offeredAt: now(),
      expiresAt: inMinutes(offerMinutes),
    })
  );
};

/** Whoever waits for a request asks what there is for them now. */
const tellAgents = ({ store, realtime }: Services) => {
  // Goes to each active agent, including the one who acted and those without a right to the
  // mailbox concerned.
  for (const { utilisateurId } of store(agents).where({ staffStatus: "active" }))
    realtime.toUser(utilisateurId, "serviceClient:offerChanged");
};
