import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { listLocalCvDrafts } from "@/cv/drafts/localCvDrafts";
import { listLocalDocumentDrafts } from "@/cv/drafts/localDocumentDrafts";
import { Button } from "@/ui/buttons/Button";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { PhoneField } from "@/ui/form/PhoneField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { Select } from "@/ui/inputs/Select";
import type { RhCandidateDocuments } from "../records/application";
import { letterOptions } from "./letterOptions";
import { useApplicationForm } from "./useApplicationForm";

const findOnDevice = async () => ({
  hasCv: listLocalCvDrafts().length > 0,
  hasLetter: listLocalDocumentDrafts().some(({ document }) => document.type === "lettre"),
});

export const ApplicationForm = ({ offerId, documents }: { offerId: number; documents: RhCandidateDocuments }) => {
  const { cvs, letters } = documents;
  const form = useApplicationForm(offerId);
  const cvId = useFormValue(form, "cvId");
  const isAccepted = useFormValue(form, "consent");
  const { data: onDevice } = useLiveQuery(["rh", "documentsOnDevice"], findOnDevice, {
    noCache: true,
    refreshOnFocus: true,
  });

  return (
    <div className="flex max-w-2xl flex-col gap-4">
      <p>
        Préparez vos documents puis revenez à cette page pour les transmettre. Une copie de leur contenu sera conservée
        par le recruteur.
      </p>
      <nav aria-label="Préparer mes documents" className="flex flex-wrap gap-2">
        <EditorLink href="/espace/tasmio/assistant-cv/infos?new=1">Créer un CV</EditorLink>
        {cvId && (
          <EditorLink href={`/espace/tasmio/assistant-cv/infos?id=${cvId}`}>Adapter le CV sélectionné</EditorLink>
        )}
        <EditorLink href="/espace/tasmio/assistant-document/lettre/document?intent=create">
          Préparer une lettre de motivation
        </EditorLink>
      </nav>
      <Form form={form} aria-label="Candidature" className="card flex flex-col gap-3">
        <SelectField
          form={form}
          name="cvId"
          label="CV personnel à transmettre"
          placeholder={cvs.length > 0 ? "Choisir un CV" : "Aucun CV enregistré"}
          options={cvs.map(({ id, title, fullName }) => ({
            value: id,
            label: [title || `CV n° ${id}`, fullName].filter(Boolean).join(" · "),
          }))}
          required
        />
        {onDevice?.hasCv && (
          <p className="rounded-control bg-info-soft p-3">
            Un CV écrit sur cet appareil n’est pas encore dans votre espace. Ouvrez-le depuis <LibraryLink type="cv" />{" "}
            pour pouvoir l’envoyer.
          </p>
        )}
        <Field form={form} name="letterId">
          {({ value, onChange, error }) => (
            <Select
              mode="label"
              label="Lettre de motivation (facultative)"
              options={[{ value: "", label: "Sans lettre" }, ...letterOptions(letters)]}
              value={value}
              onChange={(letterId) => onChange(parseId(letterId))}
              error={error}
            />
          )}
        </Field>
        {onDevice?.hasLetter && (
          <p className="rounded-control bg-info-soft p-3">
            Une lettre écrite sur cet appareil n’est pas encore dans votre espace. Ouvrez-la depuis{" "}
            <LibraryLink type="lettre" /> pour pouvoir l’envoyer.
          </p>
        )}
        <TextField form={form} name="fullName" label="Nom complet transmis" autoComplete="name" required />
        <TextField form={form} name="email" type="email" label="Email de contact" autoComplete="email" required />
        <PhoneField form={form} name="phone" label="Téléphone" defaultCountry="mg" autoComplete="tel" />
        <CheckboxField
          form={form}
          name="consent"
          label="J’accepte la transmission de mes coordonnées et d’une copie de ces documents à cette entreprise pour ce recrutement."
        />
        <p className="text-muted text-sm">
          Les modifications ultérieures de vos documents ne changeront pas la candidature envoyée.
        </p>
        <Button type="submit" look="main" busy={form.isSending} disabled={!cvId || !isAccepted} className="sm:self-end">
          Envoyer ma candidature
        </Button>
      </Form>
    </div>
  );
};

type EditorLinkProps = { href: string; className?: string; children: string };

/** The editor's way back leads to this page. */
const EditorLink = ({ href, className = "btn-blanc", children }: EditorLinkProps) => (
  <WorkspaceLink
    href={`${href}&returnTo=${encodeURIComponent(useWorkspacePathname())}`}
    target="_blank"
    className={className}
  >
    {children}
  </WorkspaceLink>
);

const LibraryLink = ({ type }: { type: "cv" | "lettre" }) => (
  <EditorLink href={`/espace/tasmio/documents?type=${type}`} className="font-semibold text-accent underline">
    Mes documents
  </EditorLink>
);
