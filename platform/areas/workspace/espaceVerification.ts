/*
 * Takes a workspace's verification requests and records the decisions on them. A submission copies
 * the declared identity onto the workspace and opens a request; `decideEspaceVerification` later
 * closes that request and, on approval, marks the workspace as verified. Both steps leave an audit
 * entry and tell the members to refresh.
 */
import { espaces } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { espaceScopeWith } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { EspaceVerification } from "@/core/records/espace";
import { espaceVerificationSchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import { decide, openVerification, refusePending } from "../verification/verificationRequest";

export const espaceVerifications = collection<EspaceVerification>()("espaceVerifications", "espaceVerificationId");

/** Proving that the establishment behind a workspace exists. */
export const espaceVerification: Area = ({ get, post }) => {
  // The last request added is the current one; a workspace that never asked gets null.
  get(
    "/espaces/verification",
    espaceScopeWith("espace.verification.read"),
    ({ own }) => own(espaceVerifications).all().at(-1) ?? null,
  );

  // Both paths share one handler, so they behave identically.
  for (const path of ["/espaces/verification", "/espaces/verification/documents"])
    post(path, espaceScopeWith("espace.verification.manage"), (context) => {
      const { store, own, realtime, body, espace } = context;
      const { espaceId } = espace;
      // Looks at the latest request before anything is parsed or written, so a refusal here
      // changes nothing.
      refusePending(own(espaceVerifications).all().at(-1));
      // The document type belongs to the request; all the other fields describe the workspace and
      // are stored there at once, without waiting for the decision.
      const { documentType, ...identity } = parseInput(espaceVerificationSchema, body);
      store(espaces).change(espaceId, { ...identity, dateModification: now() });
      const submitted = own(espaceVerifications).add(openVerification(context, documentType));
      recordAudit(context, {
        action: "Vérification demandée",
        entityType: "verification",
        entityId: submitted.espaceVerificationId,
        newValues: identity,
      });
      realtime.toEspace(espaceId, "espace:updated", { espaceId });
      return submitted;
    });
};

export const decideEspaceVerification = (context: RouteContext, id: number, motifRejet: string | null) => {
  const { store, realtime } = context;
  // The caller gives only a request id, so the search spans all workspaces, and the changed record
  // tells which one it concerns.
  const { espaceId, status } = store.acrossEspaces(espaceVerifications).change(id, decide(motifRejet));
  // A rejection doesn't touch `verified`.
  if (status === "approved") store(espaces).change(espaceId, { verified: true });
  // The entry is filed under the request's workspace and names no user as its author, whatever the
  // incoming context held.
  recordAudit(
    { ...context, espace: { espaceId }, utilisateur: null },
    {
      action: status === "approved" ? "Vérification validée" : "Vérification refusée",
      entityType: "verification",
      entityId: id,
      newValues: motifRejet === null ? null : { motifRejet },
    },
  );
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
};
