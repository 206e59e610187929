import {
  apiDataError,
  type FieldReader,
  readMembers,
  readNonEmptyString,
  readNullablePositiveInteger,
  readPositiveInteger,
} from "@/core/records/checks";
import { contractReader } from "./contract";
import { mailboxes } from "./mailboxes";

/** The statuses that an agent can give to an unresolved request. */
export const taskStatuses = ["open", "waiting"] as const;
export type TaskStatus = (typeof taskStatuses)[number];

const dispatcherReader = contractReader((path) => `Réponse dispatcher invalide: ${path}`);

/** An error names the field alone, without its record's path. */
const choiceOf =
  <Value extends string>(values: readonly Value[]): FieldReader<Value> =>
  (record, key) => {
    const value = values.find((allowed) => allowed === record[key]);
    if (!value) throw apiDataError(key);
    return value;
  };

export const parseDispatcherOffer = dispatcherReader(
  (value, path) =>
    readMembers(value, path, {
      offerId: readNonEmptyString,
      conversationId: readPositiveInteger,
      mailbox: choiceOf(mailboxes),
      offeredAt: readNonEmptyString,
      expiresAt: readNonEmptyString,
    }),
  "offer",
);
export type DispatcherOffer = ReturnType<typeof parseDispatcherOffer>;

export const parseDispatcherAcceptance = dispatcherReader(
  (value, path) => readMembers(value, path, { conversationId: readPositiveInteger, status: readNonEmptyString }),
  "acceptance",
);

export const parseDispatcherTaskStatus = dispatcherReader(
  (value, path) => readMembers(value, path, { conversationId: readPositiveInteger, status: choiceOf(taskStatuses) }),
  "taskStatus",
);

export const parseDispatcherResolution = dispatcherReader(
  (value, path) =>
    readMembers(value, path, {
      conversationId: readPositiveInteger,
      promotedConversationId: readNullablePositiveInteger,
    }),
  "resolution",
);
