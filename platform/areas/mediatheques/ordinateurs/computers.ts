import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { collection } from "@platform/core/store";

/** A computer of the library, on which a desktop service follows the films and the series. */
export type Computer = {
  computerId: number;
  espaceId: number;
  /** The id that the service goes by, a UUID. */
  deviceId: string;
  label: string;
  connected: boolean;
  /** The works that the last confirmed scan found on it. */
  inventory: number[];
  /** When the service last looked for removable media. */
  mediaObservedAt?: string;
};
export const computers = collection<Computer>()("mediathequeComputers", "computerId");

/** The ids of the works that the library holds, on any of its computers. */
export const heldWorkIds = (own: Own) =>
  new Set(
    own(computers)
      .all()
      .flatMap(({ inventory }) => inventory),
  );

export const findComputer = (own: Own, deviceId: string) =>
  orRefuse(own(computers).find({ deviceId: deviceId.toLowerCase() }), "Cet ordinateur n’existe pas.");
