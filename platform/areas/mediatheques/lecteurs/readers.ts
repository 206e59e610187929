import type { Own } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import { collection } from "@platform/core/store";
import type { ServerEvent } from "@/core/records/realtimeEvents";

/** A person who reads a workspace's private catalogue, or did so until its staff ended it. */
export type Reader = { readerId: number; espaceId: number; utilisateurId: number; status: "active" | "revoked" };
export const readers = collection<Reader>()("readers", "readerId");

/** Tells the library's staff and its readers, who join no workspace's room. */
export const notifyLibrary = ({ realtime, own }: Pick<Services, "realtime"> & { own: Own }, event: ServerEvent) => {
  const payload = { espaceId: own.espaceId };
  realtime.toEspace(own.espaceId, event, payload);
  for (const { utilisateurId } of own(readers).where({ status: "active" }))
    realtime.toUser(utilisateurId, event, payload);
};
