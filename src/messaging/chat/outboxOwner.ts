import { createStore } from "@/core/session/createStore";

/** Who types the messages on this device: nobody reads or sends those of the person before them. */
export const outboxOwner = createStore<number | null>(null);
