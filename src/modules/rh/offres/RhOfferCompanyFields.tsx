/*
 * Lets the recruiter choose whose name candidates see, and shows the matching name field. The
 * form's `companySource` drives the choice: the workspace's name is worked out and read-only,
 * while another company's name is typed into the form's `companyName`.
 */
import { useFormValue } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { Input } from "@/ui/inputs/Input";
import { rhOfferCompanyIdentity } from "../records/offer";
import type { OfferFieldsProps } from "./RhOfferForm";

const sources = [
  { value: "espace", label: "Utiliser mon espace" },
  { value: "custom", label: "Autre entreprise" },
];
/**
 * Shared by both variants, so the field keeps its name when the source changes.
 */
const nameLabel = "Nom de l’entreprise affiché aux candidats";

/** The workspace under its own name, or a company that is typed in. */
export const RhOfferCompanyFields = ({ form, espace, offer }: OfferFieldsProps) => {
  const companySource = useFormValue(form, "companySource");
  // The read-only input isn't bound to the form, so displaying the workspace's name writes nothing
  // to `companyName`. The offer is passed along as well, since the identity may depend on it and
  // not just on the workspace.
  return (
    <>
      <SelectField
        form={form}
        name="companySource"
        label="Entreprise affichée aux candidats"
        labelInfo="Avec votre espace, le nom et le logo sont récupérés automatiquement. L’identité est conservée à la première publication. Une autre entreprise est affichée sans logo."
        options={sources}
        required
      />
      {companySource === "espace" ? (
        <Input
          mode="label"
          label={nameLabel}
          labelInfo="Ce nom est déterminé par votre espace. Après publication, l’identité de l’annonce reste conservée même si votre espace change."
          value={rhOfferCompanyIdentity({ companySource, companyName: "" }, espace, offer).companyName}
          readOnly
          required
        />
      ) : (
        <TextField
          form={form}
          name="companyName"
          label={nameLabel}
          labelInfo="Saisissez le nom de l’entreprise qui recrute. Le logo de votre espace ne sera pas utilisé."
          maxLength={500}
          required
        />
      )}
    </>
  );
};
