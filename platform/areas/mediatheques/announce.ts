import type { Own } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import type { ServerEvent } from "@/core/records/realtimeEvents";
import { readers } from "./lecteurs/readers";

type Library = Pick<Services, "realtime"> & { own: Own };

/** Tells the open screens of the library's staff. */
export const announceToStaff = ({ realtime, own }: Library, event: ServerEvent, payload: object = {}) =>
  realtime.toEspace(own.espaceId, event, { espaceId: own.espaceId, ...payload });

/** Tells the staff and the readers, who join no workspace's room. */
export const announceToLibrary = (library: Library, event: ServerEvent) => {
  const { realtime, own } = library;
  announceToStaff(library, event);
  for (const { utilisateurId } of own(readers).where({ status: "active" }))
    realtime.toUser(utilisateurId, event, { espaceId: own.espaceId });
};
