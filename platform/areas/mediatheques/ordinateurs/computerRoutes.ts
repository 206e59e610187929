/*
 * Registers the read routes through which staff learn whether their workspace has a computer, list
 * its computers and open one in full. All three read through `own`, so another workspace's
 * computers stay out, and asking for one by id is refused as if it did not exist.
 */
import type { Area } from "@platform/core/area";
import type { MediathequeConfigurationStatus, MediathequeDeviceEntry } from "@/modules/mediatheques/records/devices";
import { staffScope } from "../scopes";
import { computers, findComputer } from "./computers";
import { toDevice } from "./reports";

export const computerRoutes: Area = ({ get }) => {
  get(
    "/api/mediatheques/configuration/status",
    staffScope,
    ({ own }): MediathequeConfigurationStatus => ({
      hasAssociatedSoftware: own(computers).all().length > 0,
    }),
  );

  get("/api/mediatheques/management/devices", staffScope, ({ own }) =>
    own(computers)
      .all()
      .map(({ deviceId, label }): MediathequeDeviceEntry => ({ deviceId, label, revokedAt: null })),
  );

  get("/api/mediatheques/management/devices/:deviceId", staffScope, ({ store, own, params }) =>
    toDevice(store, own, findComputer(own, params.deviceId ?? "")),
  );
};
