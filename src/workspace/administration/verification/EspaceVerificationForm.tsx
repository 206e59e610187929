/*
 * Lets those who may manage the verification send the tax and statistical numbers with supporting
 * files. The outer component decides from the rights and the latest request whether the fields
 * appear; the inner one owns the form, sends it and empties part of it afterwards. A successful
 * sending invalidates the verification key.
 */
import { Send } from "lucide-react";
import * as v from "valibot";
import { espacesApi } from "@/core/api/espacesApi";
import { espaceDocumentTypes } from "@/core/records/espace";
import { espaceVerificationSchema } from "@/core/records/espaceInputs";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { Field } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { useEspaceVerification, verificationKey } from "./useEspaceVerification";

/** Sends what proves that the establishment exists, unless a request is waiting for its answer. */
export const EspaceVerificationForm = () => {
  // The two rights are separate. Someone who may manage but not read gets the fields directly,
  // since no status can be consulted to hold them back. For a reader, only a latest request that
  // is "pending" hides them; no request at all, or one with another status, leaves them open.
  const { mayRead, mayManage, verification } = useEspaceVerification();
  if (!mayManage) return null;
  return (
    <SectionHeader
      mode="card"
      titre="Envoyer une demande"
      infos="Indiquez le NIF et le STAT de l’établissement, puis joignez un justificatif."
    >
      {!mayRead && <VerificationFields />}
      <QueryView query={verification} loading="Chargement de votre demande" skeleton="Chargement de votre demande…">
        {(latest) =>
          latest?.status === "pending" ? (
            <p role="status">Votre demande est en cours d’examen. Vous pourrez consulter le résultat ici.</p>
          ) : (
            <VerificationFields />
          )
        }
      </QueryView>
    </SectionHeader>
  );
};

/**
 * Extends the shared schema with the files. The list starts empty, so the form is refused until at
 * least one is added.
 */
const requestSchema = v.object({
  ...espaceVerificationSchema.entries,
  documents: v.pipe(v.array(v.file()), v.nonEmpty("Ajoutez au moins un justificatif pour continuer.")),
});

/**
 * The form state lives here rather than in the parent, so it begins when the fields appear and is
 * gone once a pending request replaces them.
 */
const VerificationFields = () => {
  const { espace, espaceId } = useEspaceWorkspace();
  const form = useSchemaForm(
    requestSchema,
    { nif: espace.nif ?? "", stat: espace.stat ?? "", documentType: null, documents: [] },
    {
      latest: undefined,
      submit: (request) => espacesApi.submitVerificationFiles(espaceId, request),
      success: "Votre demande a bien été envoyée. Vous pourrez consulter son état sur cette page.",
      invalidates: [verificationKey],
      // Keeps the numbers just sent but clears the document type and the files, so the same
      // documents are not left ready to be sent twice. This shows where the fields stay on screen,
      // as for someone without the read right.
      onSuccess: (_, { nif, stat }) => {
        // Using form inside its own options works because this callback runs after useSchemaForm
        // has returned.
        form.reset({ nif, stat, documentType: null, documents: [] });
      },
    },
  );
  return (
    <Form form={form} aria-label="Envoyer les justificatifs de l’espace">
      <p>
        Choisissez le type de document que vous allez envoyer. Si le document comporte plusieurs pages, vous pouvez
        ajouter plusieurs fichiers.
      </p>
      <TextField
        form={form}
        name="nif"
        label="Numéro d’identification fiscale (NIF)"
        placeholder="Saisissez le NIF de l’établissement"
        required
        maxLength={64}
      />
      <TextField
        form={form}
        name="stat"
        label="Numéro statistique (STAT)"
        placeholder="Saisissez le STAT de l’établissement"
        required
        maxLength={64}
      />
      <SelectField
        form={form}
        name="documentType"
        label="Type de justificatif"
        placeholder="Choisissez le document envoyé"
        required
        options={espaceDocumentTypes.map((type) => ({ value: type, label: type }))}
      />
      <Field form={form} name="documents">
        {({ value, onChange }) => (
          <VerificationDocumentsInput
            label="Fichiers du justificatif"
            placeholder="Ajoutez le justificatif de l’établissement"
            documents={value}
            onChange={onChange}
          />
        )}
      </Field>
      <Button type="submit" look="main" icon={Send} busy={form.isSending} className="self-end max-sm:w-full">
        {form.isSending ? "Envoi en cours…" : "Envoyer ma demande"}
      </Button>
    </Form>
  );
};
