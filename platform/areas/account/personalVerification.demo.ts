import { utilisateurs } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { daysAgo } from "@platform/core/time";
import { decide, kycDocuments } from "../verification/verificationRequest";
import { personalVerifications } from "./personalVerification";

/** How those whose identity is verified came to it. */
export const personalVerificationDemo: DemoData = (store) => {
  for (const { utilisateurId } of store(utilisateurs).where({ verified: true })) {
    const dateCreation = daysAgo(20);
    const document = store(kycDocuments).add({
      documentType: "Carte d’identité",
      objectKey: `documents/identite-${utilisateurId}.jpg`,
      mimeType: "image/jpeg",
      checksum: "0".repeat(64),
      dateCreation,
    });
    store(personalVerifications).add({
      utilisateurId,
      documents: [document],
      soumisAt: dateCreation,
      decideParUtilisateurId: null,
      ...decide(null),
      decideAt: daysAgo(19),
    });
  }
};
