import type { Store } from "@platform/core/store";
import { daysAgo } from "@platform/core/time";
import { decide, kycDocuments } from "./verificationRequest";

/** A verification as demo data has it: sent with one document, and approved the day after. */
export const approvedRequest = (store: Store, documentType: string, name: string) => {
  const soumisAt = daysAgo(20);
  const document = store(kycDocuments).add({
    documentType,
    objectKey: `documents/${name}.jpg`,
    mimeType: "image/jpeg",
    checksum: "0".repeat(64),
    dateCreation: soumisAt,
  });
  return { documents: [document], soumisAt, decideParUtilisateurId: null, ...decide(null), decideAt: daysAgo(19) };
};
