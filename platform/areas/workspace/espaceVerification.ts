import { espaces } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { requiredText } from "@platform/core/form";
import { espaceScopeWith } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import { type EspaceVerification, espaceDocumentTypes } from "@/core/records/espace";
import { decide, readVerificationRequest, refusePending } from "../verification/verificationRequest";

export const espaceVerifications = collection<EspaceVerification>()("espaceVerifications", "espaceVerificationId");

/** Proving that the establishment behind a workspace exists. */
export const espaceVerification: Area = ({ get, post }) => {
  get(
    "/espaces/verification",
    espaceScopeWith("espace.verification.read"),
    ({ store, espace: { espaceId } }) => store(espaceVerifications).where({ espaceId }).at(-1) ?? null,
  );

  for (const path of ["/espaces/verification", "/espaces/verification/documents"])
    post(path, espaceScopeWith("espace.verification.manage"), async (context) => {
      const { store, realtime, request, espace } = context;
      const { espaceId } = espace;
      refusePending(store(espaceVerifications).where({ espaceId }).at(-1));
      const { fields, verification } = await readVerificationRequest(store, request, espaceDocumentTypes);
      const identity = { nif: requiredText(fields, "nif", 64), stat: requiredText(fields, "stat", 64) };
      store(espaces).change(espaceId, { ...identity, dateModification: now() });
      const submitted = store(espaceVerifications).add({ espaceId, ...verification });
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
  const { espaceId, status } = store(espaceVerifications).change(id, decide(motifRejet));
  if (status === "approved") store(espaces).change(espaceId, { verified: true });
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
