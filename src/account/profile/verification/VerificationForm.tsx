/*
 * Collects the type of an identity document and its files, and sends them as one request. The
 * schema checks the shape of the input, and submit adds the rule that at least one file is there.
 * The answer goes to onSent, through which the owner of the query updates what it shows.
 */
import type { QueryKey } from "@tanstack/react-query";
import * as v from "valibot";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import { identityDocumentTypes, type UtilisateurVerification } from "@/core/records/account";
import { Field } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import { AccountForm } from "../../signIn/AccountForm";

/**
 * The document types serve as both the stored value and the visible label, so renaming one changes
 * what is sent.
 */
const documentOptions = identityDocumentTypes.map((type) => ({ value: type, label: type }));

const noType = "Choisissez une pièce d’identité.";
/**
 * The field starts at null, which nullable replaces with a string before the picklist sees it.
 * Whatever is not in identityDocumentTypes is then answered with noType. An empty documents array
 * passes here.
 */
const verificationInput = v.object({
  documentType: v.pipe(v.nullable(v.string(), ""), v.picklist(identityDocumentTypes, noType)),
  documents: v.array(v.file()),
});

/**
 * The key must be the one under which the caller caches the verification, since reloadsIfLost
 * names it.
 */
type VerificationFormProps = { queryKey: QueryKey; onSent: (verification: UtilisateurVerification) => void };

export const VerificationForm = ({ queryKey, onSent }: VerificationFormProps) => {
  const form = useSchemaForm(
    verificationInput,
    { documentType: null, documents: [] },
    {
      latest: undefined,
      submit: (request) => {
        // Thrown before the API is called, so an empty list costs no request.
        if (request.documents.length === 0) throw new Error("Ajoutez au moins un justificatif pour continuer.");
        return utilisateursApi.submitVerificationFiles(request);
      },
      failure: "L’envoi de votre demande a échoué. Vous pouvez réessayer.",
      reloadsIfLost: [queryKey],
      onSuccess: onSent,
    },
  );
  return (
    <section aria-label="Envoyer les justificatifs personnels" className="card *:max-w-lg">
      <AccountForm
        form={form}
        text="Choisissez la pièce que vous transmettez, puis ajoutez une photo ou un PDF lisible. Vous pouvez joindre plusieurs fichiers, par exemple le recto et le verso."
        submitLabel="Envoyer ma demande"
        pendingLabel="Envoi en cours…"
      >
        <SelectField
          form={form}
          name="documentType"
          label="Type de pièce d’identité"
          placeholder="Choisissez votre pièce"
          required
          options={documentOptions}
        />
        <Field form={form} name="documents">
          {({ value, onChange }) => (
            <VerificationDocumentsInput
              label="Fichiers de votre pièce d’identité"
              placeholder="Ajoutez votre pièce d’identité"
              documents={value}
              onChange={onChange}
            />
          )}
        </Field>
      </AccountForm>
    </section>
  );
};
