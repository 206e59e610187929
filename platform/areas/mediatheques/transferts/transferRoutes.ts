import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  type TransferComputer,
  type TransferOverview,
  transferControls,
  transferOperationRequest,
} from "@/modules/mediatheques/records/transfers";
import { announceToStaff } from "../announce";
import { type Computer, computers, findComputer } from "../ordinateurs/computers";
import { staffScope } from "../scopes";
import { media, toTarget } from "./media";
import { addOperation, controlOperation, isUnderWay, operations, requireConnected, toOperation } from "./operations";
import { simulateTransfers } from "./simulatedTransfers";

const controlInput = v.object({ action: choice(transferControls) });
const refreshInput = v.object({ pcId: v.string() });

/** The history that the panel shows. */
const listedOperations = 100;

export const transferRoutes: Area = ({ get, post, onStart, onClose }) => {
  const root = "/api/mediatheques/management/transfers";
  const { follow, refreshMedia } = simulateTransfers({ onStart, onClose });

  get(
    root,
    staffScope,
    ({ own }): TransferOverview => ({
      computers: own(computers)
        .all()
        .map((computer) => toTransferComputer(own, computer)),
      operations: own(operations)
        .all()
        .slice(-listedOperations)
        .map((operation) => toOperation(own, operation))
        .reverse(),
    }),
  );

  post(root, staffScope, (context) => {
    const { store, own, body } = context;
    const { operation, isNew } = addOperation(store, own, parseInput(transferOperationRequest, body));
    if (isNew) {
      announceToStaff(context, "mediathequeTransfersChanged");
      follow(context, operation.operationId);
    }
    return toOperation(own, operation);
  });

  post(`${root}/refresh`, staffScope, (context) => {
    const { own, body } = context;
    const computer = requireConnected(findComputer(own, parseInput(refreshInput, body).pcId));
    refreshMedia(context, computer.computerId);
  });

  post(`${root}/:operationId/control`, staffScope, (context) => {
    const { own, params, body } = context;
    const operation = orRefuse(
      own(operations).find(({ order }) => order.id === params.operationId),
      "Cette opération n’existe pas.",
    );
    const controlled = controlOperation(own, operation, parseInput(controlInput, body).action);
    announceToStaff(context, "mediathequeTransfersChanged");
    if (isUnderWay(controlled) && !isUnderWay(operation)) follow(context, operation.operationId);
  });
};

const toTransferComputer = (own: Own, computer: Computer): TransferComputer => {
  const { computerId, deviceId, label, connected, mediaObservedAt } = computer;
  const observedAt = (connected && mediaObservedAt) || null;
  return {
    id: deviceId,
    label,
    connected,
    observedAt,
    targets: observedAt ? own(media).where({ computerId, isPlugged: true }).map(toTarget) : [],
  };
};
