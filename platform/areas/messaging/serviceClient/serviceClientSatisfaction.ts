/*
 * Sends customers a survey link once their request is settled, and records the score they give.
 * The work starts in `changeTicketStatus`: a ticket that becomes settled gets a survey and an
 * outgoing e-mail, then its new status is written. The public routes later find that survey
 * through the token in the link, first to show its state, then to take the answer. A survey
 * accepts one answer, and only until it expires.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { hashSecret, newSecret } from "@platform/core/auth/secrets";
import { choice } from "@platform/core/http/inputs";
import { pageUrl } from "@platform/core/platformDomain";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { inDays, isPast, now } from "@platform/core/time";
import * as v from "valibot";
import { optionalText, parseInput } from "@/core/records/inputs";
import {
  type SatisfactionAnswer,
  type SatisfactionRequest,
  satisfactionReasons,
} from "@/messaging/records/satisfaction";
import type { TicketStatus } from "@/messaging/records/serviceClient";
import { isSettled, type Ticket, tickets } from "./serviceClientTickets";

/** The question that a customer is asked once their request is settled, and their answer. */
type Survey = {
  surveyId: number;
  conversationId: number;
  mailbox: Ticket["mailbox"];
  /**
   * The token itself goes back to the caller of `openSurvey` for the link. With only its hash
   * stored here, the link can't be rebuilt from the record.
   */
  tokenHash: string;
  expiresAt: string;
  answer: SatisfactionAnswer | null;
};
export const surveys = collection<Survey>()("surveys", "surveyId");

const validDays = 30;
/** Gives the 64 characters of a survey's link. */
const tokenBytes = 48;

const surveyPath = "/api/messages/service-client/satisfaction/:token";

const answerInput = v.object({
  score: v.picklist([1, 2, 3, 4, 5], "Choisissez une note de 1 à 5."),
  reason: v.nullable(choice(satisfactionReasons)),
  comment: optionalText(2000),
});

/** What customers think of the service desk's answers. */
export const serviceClientSatisfaction: Area = ({ get, post }) => {
  get(surveyPath, publicScope, ({ store, params }): SatisfactionRequest => {
    const { mailbox, answer, expiresAt } = findSurvey(store, params.token);
    return { mailbox, submitted: answer !== null, expiresAt };
  });
  post(surveyPath, publicScope, ({ store, params, body }) => {
    const { surveyId, answer } = findSurvey(store, params.token);
    // Checked before the body is parsed, so a second post gets this 409 whatever it contains, and
    // the first answer stays.
    if (answer) throw new Refusal(409, "conflict", "Vous avez déjà donné votre avis. Merci !");
    store(surveys).change(surveyId, { answer: parseInput(answerInput, body) });
    return { submitted: true };
  });
};

const findSurvey = (store: Store, token = "") => {
  const survey = store(surveys).find({ tokenHash: hashSecret(token) });
  // An unknown token and an expired survey get the same refusal.
  return orRefuse(survey && !isPast(survey.expiresAt) ? survey : null, "Ce lien de satisfaction n’est plus valable.");
};

export const openSurvey = (store: Store, { conversationId, mailbox }: Ticket, token = newSecret(tokenBytes)) => {
  const tokenHash = hashSecret(token);
  store(surveys).add({ conversationId, mailbox, tokenHash, expiresAt: inDays(validDays), answer: null });
  return token;
};

export const settledStatusOf = ({ mailbox }: Ticket): TicketStatus =>
  mailbox === "support" ? "resolved" : "processed";

/** Notes what has become of a request. Once it is settled, the customer is asked what they think of it. */
export const changeTicketStatus = (context: RouteContext, ticket: Ticket, status: TicketStatus) => {
  const { conversationId, resolvedAt } = ticket;
  const isNowSettled = isSettled({ status });
  // Compares with the ticket as it was before the change: going from "resolved" to "closed" sends
  // nothing, while a ticket reopened and settled again gets a new survey and another e-mail.
  if (isNowSettled && !isSettled(ticket)) askOpinion(context, ticket);
  // Moving between two settled statuses keeps the first `resolvedAt`; reopening the ticket clears
  // it.
  return context.store(tickets).change(conversationId, {
    status,
    resolvedAt: isNowSettled ? (resolvedAt ?? now()) : null,
  });
};

const askOpinion = ({ store, outbox }: RouteContext, ticket: Ticket) =>
  outbox.send({
    to: ticket.externalEmail,
    subject: "Comment s’est passée votre expérience ?",
    text: `Donnez-nous une note en quelques secondes :\n${pageUrl(`/satisfaction/${openSurvey(store, ticket)}`)}`,
  });
