import type { SessionRegistry } from "./auth/sessions";
import type { CallLimit } from "./http/limitCalls";
import type { Outbox } from "./outbox";
import type { Realtime } from "./realtime";
import type { Store } from "./store";

/** What every route and every realtime event can use. */
export type Services = {
  store: Store;
  sessions: SessionRegistry;
  outbox: Outbox;
  realtime: Realtime;
  callLimit: CallLimit;
  /** The platform’s own address once it listens: for a link that is written outside any request. */
  origin: () => string;
};
