import type { Own } from "@platform/core/own";
import type { Services } from "@platform/core/services";

/** Has the workspace’s open screens of human resources load their data again, after the commit. */
export const announceChange = ({ realtime, own: { espaceId } }: Pick<Services, "realtime"> & { own: Own }) =>
  realtime.toEspace(espaceId, "rh:recruitmentChanged", { espaceId });
