import { Send } from "lucide-react";
import { type FormEvent, useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { type EspaceDocumentType, espaceDocumentTypes } from "@/core/records/espace";
import { InputError } from "@/core/records/inputSchema";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { checkField } from "../checkField";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { requireTrimmedText } from "../requireTrimmedText";
import { useFieldErrors } from "../useFieldErrors";
import { useEspaceVerification } from "./useEspaceVerification";

/** Sends what proves that the establishment exists, unless a request is waiting for its answer. */
export const EspaceVerificationForm = () => {
  const { mayRead, mayManage, verification, error, reload } = useEspaceVerification();
  if (!mayManage) return null;

  const isKnown = !mayRead || verification !== undefined;
  const isPending = verification?.status === "pending";
  return (
    <SectionHeader
      mode="card"
      titre="Envoyer une demande"
      infos="Indiquez le NIF et le STAT de l’établissement, puis joignez un justificatif."
    >
      {!isKnown && !error && <p role="status">Chargement de votre demande…</p>}
      {error && (
        <p role="alert" className="text-danger">
          {error}
        </p>
      )}
      {isPending && <p role="status">Votre demande est en cours d’examen. Vous pourrez consulter le résultat ici.</p>}
      {isKnown && !isPending && <VerificationFields reload={reload} />}
    </SectionHeader>
  );
};

const VerificationFields = ({ reload }: { reload: () => Promise<unknown> }) => {
  const { espace, espaceId, actionPending, runMutation } = useEspaceWorkspace();
  const [nif, setNif] = useState(espace.nif ?? "");
  const [stat, setStat] = useState(espace.stat ?? "");
  const [documentType, setDocumentType] = useState<EspaceDocumentType | null>(null);
  const [documents, setDocuments] = useState<File[]>([]);
  const { formProps, fieldErrors, watch } = useFieldErrors();

  const send = async () => {
    checkField("nif", () => requireTrimmedText(nif, "Le NIF"));
    checkField("stat", () => requireTrimmedText(stat, "Le STAT"));
    if (!documentType) throw new InputError({ documentType: ["Choisissez le type de document que vous ajoutez."] });
    if (documents.length === 0) throw new Error("Ajoutez au moins un justificatif pour continuer.");
    await espacesApi.submitVerificationFiles(espaceId, { nif, stat, documentType, documents });
    setDocumentType(null);
    setDocuments([]);
  };
  const submit = (event: FormEvent) => {
    event.preventDefault();
    runMutation(
      () => watch(send),
      "Votre demande a bien été envoyée. Vous pourrez consulter son état sur cette page.",
      reload,
    );
  };

  return (
    <form
      {...formProps}
      aria-label="Envoyer les justificatifs de l’espace"
      noValidate
      onSubmit={submit}
      className="flex flex-col gap-4"
    >
      <p>
        Choisissez le type de document que vous allez envoyer. Si le document comporte plusieurs pages, vous pouvez
        ajouter plusieurs fichiers.
      </p>
      <Input
        mode="label"
        name="nif"
        label="Numéro d’identification fiscale (NIF)"
        placeholder="Saisissez le NIF de l’établissement"
        required
        maxLength={64}
        disabled={actionPending}
        value={nif}
        error={fieldErrors.nif}
        onChange={({ target }) => setNif(target.value)}
      />
      <Input
        mode="label"
        name="stat"
        label="Numéro statistique (STAT)"
        placeholder="Saisissez le STAT de l’établissement"
        required
        maxLength={64}
        disabled={actionPending}
        value={stat}
        error={fieldErrors.stat}
        onChange={({ target }) => setStat(target.value)}
      />
      <Select
        mode="label"
        label="Type de justificatif"
        placeholder="Choisissez le document envoyé"
        required
        disabled={actionPending}
        options={espaceDocumentTypes.map((type) => ({ value: type, label: type }))}
        value={documentType}
        error={documentType ? undefined : fieldErrors.documentType}
        onChange={(text) => setDocumentType(espaceDocumentTypes.find((type) => type === text) ?? null)}
      />
      <VerificationDocumentsInput
        label="Fichiers du justificatif"
        placeholder="Ajoutez le justificatif de l’établissement"
        disabled={actionPending}
        documents={documents}
        onChange={setDocuments}
      />
      <Button type="submit" look="main" icon={Send} busy={actionPending} className="self-end max-sm:w-full">
        {actionPending ? "Envoi en cours…" : "Envoyer ma demande"}
      </Button>
    </form>
  );
};
