import type { PlatformArea } from "@platform/core/area";
import { authenticator } from "./authenticator";
import { outbox } from "./outbox";
import { verificationReview } from "./verificationReview";

/** Pages that stand in for the outside world: the mailbox, an authenticator app, the staff’s review. */
export const local: PlatformArea = { routes: [outbox, authenticator, verificationReview], demoData: [] };
