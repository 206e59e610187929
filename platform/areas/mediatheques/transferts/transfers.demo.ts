import { randomUUID } from "node:crypto";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { TransferOperationRequest } from "@/modules/mediatheques/records/transfers";
import { toReference, works } from "../catalogue/works";
import { computers } from "../ordinateurs/computers";
import { type Medium, media, writeFiles } from "./media";
import { addOperation, isUnderWay, operations } from "./operations";
import { advance, observeMedia } from "./simulatedTransfers";

const gigabyte = 1024 ** 3;

/** At the counter: a key with an earlier copy, a disk, and a telephone that must still be unlocked. */
export const transfersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const counter = own(computers).require(1);
  const plug = (
    medium: Pick<Medium, "name" | "storageName" | "transport" | "fileSystem" | "capacityBytes"> & Partial<Medium>,
  ) =>
    own(media).add({
      ...{ computerId: counter.computerId, isPlugged: true, state: "ready", error: null, files: [], changedAt: now() },
      ...medium,
    });
  const key = plug({
    ...{ name: "Clé USB", storageName: "E:", transport: "usb", fileSystem: "exFAT", capacityBytes: 29 * gigabyte },
  });
  writeFiles(own, key, [
    { path: "Photos/2024/mariage.zip", sizeBytes: 6_657_199_309 },
    { path: "Brevantil/liste des films.pdf", sizeBytes: 184_320 },
  ]);
  const disk = plug({
    ...{
      name: "Disque externe",
      storageName: "F:",
      transport: "usb",
      fileSystem: "NTFS",
      capacityBytes: 931 * gigabyte,
    },
  });
  writeFiles(own, disk, [{ path: "Sauvegarde/documents.zip", sizeBytes: 412 * gigabyte }]);
  plug({
    ...{ name: "Téléphone Android", storageName: "Stockage interne", transport: "mtp", fileSystem: null },
    ...{ capacityBytes: null, state: "locked" },
    error: "Déverrouillez le téléphone et choisissez « Transfert de fichiers ».",
  });
  observeMedia(own, counter.computerId);

  const copy = (films: number[]): TransferOperationRequest => ({
    ...{ pcId: counter.deviceId, kind: "copy", targetId: String(key.mediumId), folder: "Brevantil", requestId: null },
    references: films.map((id) => toReference(store(works).require(id))),
    ...{ entry: null, confirmed: true, id: randomUUID() },
  });
  const films = counter.inventory.filter((id) => store(works).require(id).entityType === "movie");
  const { operation } = addOperation(store, own, copy(films.slice(0, 3)));
  const carryOn = () => {
    const current = own(operations).require(operation.operationId);
    return isUnderWay(current) && advance(own, current);
  };
  while (carryOn());
};
