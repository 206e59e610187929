/*
 * Answers a reader's message to the demo assistant by reading it as a rating or a review. Anything
 * else, or a message without a workspace or a person, gets a stock reply. A rating or review is
 * validated first and then stored once for each work of the person's last delivered request, so a
 * refused value changes nothing and the reply explains why.
 */
import { ownedBy } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { ratingInput, reviewInput, reviewMessages } from "@/modules/mediatheques/records/workDetails";
import { rateWork, reviewWork } from "../oeuvre/feedback";
import { moderateReview } from "../oeuvre/simulatedModeration";
import { requests, toTitledReference } from "./requests";

const frenchList = new Intl.ListFormat("fr");

type Question = { espaceId: number | null; utilisateurId: number | null; content: string };

/**
 * Simulates the media library's assistant. It understands “NOTE 4” and “AVIS : …”, and keeps them for the works that the
 * reader was given last.
 */
export const answerReader = (store: Store, { espaceId, utilisateurId, content }: Question) => {
  // Takes the whole message or nothing: “note: 4/5” gives “4”, while “note 4 merci” doesn't match.
  const rating = content.match(/^note\s*:?\s*(\d+)(\s*\/\s*5)?$/i)?.[1];
  const review = content.match(/^avis\s*:(.*)$/is)?.[1];
  // Compares with undefined because “AVIS :” alone yields an empty review, which should reach the
  // validation below and get its message.
  if (!espaceId || !utilisateurId || (rating ?? review) === undefined)
    return "Je suis l’assistant de démonstration : je réponds toujours la même chose, mais je réponds.";

  const delivered = ownedBy(store, espaceId)(requests).where({ utilisateurId, status: "delivered" }).at(-1);
  if (!delivered) return "Vous pourrez donner votre note et votre avis dès qu’une demande vous aura été remise.";
  const titles = frenchList.format(delivered.works.map((id) => `« ${toTitledReference(store, id).titrePrincipal} »`));

  if (rating !== undefined) {
    const input = { rating: Number(rating) };
    if (!v.is(ratingInput, input)) return "Donnez une note de 1 à 5, par exemple « NOTE 4 ».";
    for (const workId of delivered.works) rateWork(store, { workId, utilisateurId }, input.rating);
    return `Votre note de ${rating} sur 5 est enregistrée pour ${titles}.`;
  }
  // A failed check becomes the assistant's reply instead of an exception.
  const input = v.safeParse(reviewInput, { body: review });
  if (!input.success) return input.issues[0].message;
  // The parsed body is stored, not the raw match, which still begins with the space after the
  // colon.
  const { body } = input.output;
  for (const workId of delivered.works) reviewWork(store, { workId, utilisateurId }, body);
  return `${titles} : ${reviewMessages[moderateReview(body)]}`;
};
