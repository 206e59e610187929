import { useState } from "react";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import { identityDocumentTypes, type UtilisateurVerification } from "@/core/records/account";
import { Select } from "@/ui/inputs/Select";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { AccountForm } from "../../signIn/AccountForm";
import { useAttempt } from "../../signIn/useAttempt";

const documentOptions = identityDocumentTypes.map((type) => ({ value: type, label: type }));

const describeFailure = (failure: unknown) =>
  getErrorMessage(failure, "L’envoi de votre demande a échoué. Vous pouvez réessayer.");

export const VerificationForm = ({ onSent }: { onSent: (verification: UtilisateurVerification) => void }) => {
  const form = useAttempt(describeFailure, ["documentType"]);
  const [chosenType, setChosenType] = useState("");
  const [documents, setDocuments] = useState<File[]>([]);

  const send = () => {
    const documentType = identityDocumentTypes.find((type) => type === chosenType);
    if (!documentType) return form.refuse({ documentType: "Choisissez une pièce d’identité." });
    if (documents.length === 0) return form.setError("Ajoutez au moins un justificatif pour continuer.");
    form.attempt(async () => onSent(await utilisateursApi.submitVerificationFiles({ documentType, documents })));
  };
  return (
    <section aria-label="Envoyer les justificatifs personnels" className="card">
      <div className="max-w-lg">
        <AccountForm
          text="Choisissez la pièce que vous transmettez, puis ajoutez une photo ou un PDF lisible. Vous pouvez joindre plusieurs fichiers, par exemple le recto et le verso."
          attempt={form}
          action="Envoyer ma demande"
          busyAction="Envoi en cours…"
          onSubmit={send}
        >
          <Select
            label="Type de pièce d’identité"
            mode="label"
            placeholder="Choisissez votre pièce"
            required
            disabled={form.busy}
            options={documentOptions}
            value={chosenType}
            error={form.fieldErrors.documentType}
            onChange={(type) => {
              form.setError(null);
              setChosenType(type);
            }}
          />
          <VerificationDocumentsInput
            label="Fichiers de votre pièce d’identité"
            placeholder="Ajoutez votre pièce d’identité"
            disabled={form.busy}
            documents={documents}
            onChange={(files) => {
              form.setError(null);
              setDocuments(files);
            }}
          />
        </AccountForm>
      </div>
    </section>
  );
};
