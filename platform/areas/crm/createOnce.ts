import { createHash } from "node:crypto";
import type { RouteContext } from "@platform/core/area";
import { Refusal } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { requestKey } from "@/modules/crm/records/fields";

type ServedRequest = { id: number; espaceId: number; requestKey: string; fingerprint: string; recordId: number };
const servedRequests = collection<ServedRequest>()("crmServedRequests", "id");

const creationSchema = v.object({ requestKey });

/**
 * Runs `create` once for the body’s `requestKey`, and gives a retry the same id. A retry with other values is refused:
 * a success would say that they were saved.
 */
export const createOnce = (
  { own, request, body }: Pick<RouteContext & EspaceCaller, "own" | "request" | "body">,
  create: () => { id: number },
) => {
  const key = parseInput(creationSchema, body);
  const fingerprint = createHash("sha256").update(request.url).update(JSON.stringify(body)).digest("hex");
  const served =
    own(servedRequests).find(key) ?? own(servedRequests).add({ ...key, fingerprint, recordId: create().id });
  if (served.fingerprint !== fingerprint)
    throw new Refusal(
      409,
      "conflict",
      "Votre premier envoi a déjà été enregistré. Fermez ce formulaire pour le modifier.",
    );
  return { id: served.recordId };
};
