/*
 * Checks the dispatcher's answers: an offer, its acceptance, a change of task status and a
 * resolution. Each schema goes through `answerParser` with one shared wording and its own root
 * name, which starts the path shown in the error, as in `offer.expiresAt`.
 */
import * as v from "valibot";
import { answerParser, filledText, openObject } from "@/core/records/answers";
import { optionalId, recordId } from "@/core/records/inputs";
import { mailboxes } from "./mailboxes";

/** The statuses that an agent can give to an unresolved request. */
export const taskStatuses = ["open", "waiting"] as const;
export type TaskStatus = (typeof taskStatuses)[number];

/** A field with a closed list of values is named without its record. */
const describeFault = (path: string) =>
  `Réponse dispatcher invalide: ${path.replace(/^offer\.(?=mailbox$)|^taskStatus\.(?=status$)/, "")}`;

const offerSchema = openObject({
  offerId: filledText,
  conversationId: recordId(),
  mailbox: v.picklist(mailboxes),
  offeredAt: filledText,
  expiresAt: filledText,
});
export type DispatcherOffer = v.InferOutput<typeof offerSchema>;
/**
 * `describeFault` strips this root name from a bad mailbox, so `offer.mailbox` reads as `mailbox`.
 * Renaming the root here alone would bring the full path back into the message.
 */
export const parseDispatcherOffer = answerParser(offerSchema, describeFault, "offer");

export const parseDispatcherAcceptance = answerParser(
  openObject({ conversationId: recordId(), status: filledText }),
  describeFault,
  "acceptance",
);

/**
 * Here the status comes from the closed list, whereas an acceptance takes any filled text.
 */
export const parseDispatcherTaskStatus = answerParser(
  openObject({ conversationId: recordId(), status: v.picklist(taskStatuses) }),
  describeFault,
  "taskStatus",
);

export const parseDispatcherResolution = answerParser(
  openObject({ conversationId: recordId(), promotedConversationId: optionalId }),
  describeFault,
  "resolution",
);
