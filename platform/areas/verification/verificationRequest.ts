import { choice } from "@platform/core/form";
import { invalidField, Refusal } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { keepDocument, readUpload } from "@platform/core/uploads";
import type { FastifyRequest } from "fastify";
import type { KycDocument, VerificationStatus } from "@/core/records/account";

export const kycDocuments = collection<KycDocument>()("kycDocuments", "kycDocumentId");

const mostDocuments = 10;

/** The files and the texts of a verification form; its documents are kept, its review can begin. */
export const readVerificationRequest = async <DocumentType extends string>(
  store: Store,
  request: FastifyRequest,
  documentTypes: readonly DocumentType[],
) => {
  const { fields, files } = await readUpload(request);
  const documentType = choice(fields, "documentType", documentTypes);
  if (files.length === 0 || files.length > mostDocuments)
    throw invalidField("documents", `Ajoutez 1 à ${mostDocuments} justificatifs.`);
  const documents = files.map((file) => {
    const { path, type, checksum } = keepDocument(store, file, "documents");
    return store(kycDocuments).add({
      documentType,
      objectKey: path,
      mimeType: type,
      checksum,
      dateCreation: now(),
    });
  });
  const verification = {
    status: "pending" as VerificationStatus,
    documents,
    motifRejet: null,
    soumisAt: now(),
    decideAt: null,
    decideParUtilisateurId: null,
  };
  return { fields, verification };
};

export const refusePending = (latest: { status: VerificationStatus } | undefined) => {
  if (latest?.status === "pending") throw new Refusal(409, "invalidState", "Votre demande est déjà en cours d’examen.");
};

/** Why a request was refused, or nothing: it was approved. */
export const decide = (motifRejet: string | null) => ({
  status: motifRejet === null ? ("approved" as const) : ("rejected" as const),
  motifRejet,
  decideAt: now(),
});
