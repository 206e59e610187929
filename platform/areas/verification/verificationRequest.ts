/*
 * Turns an upload into stored document records and the fields of a pending verification, and later
 * supplies the fields that settle it. Nothing here saves the request itself: callers merge the
 * returned fields into a record of their own. `openVerification` doesn't look at earlier requests,
 * so that check rests with `refusePending`.
 */
import type { RouteContext } from "@platform/core/area";
import { storeDocument } from "@platform/core/http/uploads";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { KycDocument, VerificationStatus } from "@/core/records/account";

export const kycDocuments = collection<KycDocument>()("kycDocuments", "kycDocumentId");

const mostDocuments = 10;

/** Stores the uploaded documents, and returns the fields of a pending request. */
export const openVerification = ({ store, files }: RouteContext, documentType: string) => {
  // The count is checked before the first file is stored, so a refused upload leaves no documents
  // behind: 10 files pass, 0 or 11 don't.
  if (files.length === 0 || files.length > mostDocuments)
    throw invalidField("documents", `Ajoutez 1 à ${mostDocuments} justificatifs.`);
  const documents = files.map((file) => {
    const { path, type, checksum } = storeDocument(store, file, "documents");
    return store(kycDocuments).add({
      documentType,
      objectKey: path,
      mimeType: type,
      checksum,
      dateCreation: now(),
    });
  });
  return {
    status: "pending" as VerificationStatus,
    documents,
    motifRejet: null,
    soumisAt: now(),
    decideAt: null,
    decideParUtilisateurId: null,
  };
};

/**
 * Undefined stands for no earlier request and passes, as do approved and rejected ones.
 */
export const refusePending = (latest: { status: VerificationStatus } | undefined) => {
  if (latest?.status === "pending") throw new Refusal(409, "invalidState", "Votre demande est déjà en cours d’examen.");
};

/** Why a request was refused, or nothing: it was approved. */
export const decide = (motifRejet: string | null) => ({
  status: motifRejet === null ? ("approved" as const) : ("rejected" as const),
  motifRejet,
  decideAt: now(),
});
