import { Field } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import type { PartnerType } from "../references/records/partner";
import { PartnerPhoto } from "./PartnerPhoto";
import { isActiveStatus, type PartnerSchemaForm } from "./partnerFormValues";
import { crmPartnerStatuses } from "./records/crmPartner";
import { crmPartnerStatusWords, partnerNatureLabels, partnerTypeLabels } from "./records/partnerLabels";

type PartnerIdentityProps = { form: PartnerSchemaForm; type: PartnerType; isCrm: boolean; isLoading: boolean };

const referencePrefixes: Record<PartnerType, string> = {
  client: "CUST",
  prospect: "PROS",
  fournisseur: "SUP",
  partenaire: "PART",
};

/**
 * Where it is narrow, the type and the nature stand beside the photo and the other fields under it; with very large text,
 * all of them do.
 */
export const PartnerIdentity = ({ form, type, isCrm, isLoading }: PartnerIdentityProps) => (
  <div className="grid @3xs:grid-cols-[auto_1fr] @xl:grid-cols-[auto_1fr_1fr] grid-cols-1 gap-x-4 gap-y-3">
    <div className="@3xs:row-span-2 @xl:row-span-3 @xl:self-start self-end">
      <Field form={form} name="photoFile">
        {({ value, onChange }) => (
          <PartnerPhoto
            label={`Photo ${type}`}
            storedPath={form.getValues("photoProfil")}
            file={value}
            disabled={isLoading}
            onChange={onChange}
          />
        )}
      </Field>
    </div>
    <SelectField form={form} name="type" label="Type" options={toOptions(partnerTypeLabels)} />
    <SelectField form={form} name="naturePartenaire" label="Nature" options={toOptions(partnerNatureLabels)} />
    <div className="@3xs:col-span-2 grid auto-cols-fr @xl:grid-flow-col gap-x-4 gap-y-3">
      <TextField
        form={form}
        name="reference"
        label={`Référence ${type}`}
        placeholder={`Ex : ${referencePrefixes[type]}-0001`}
      />
      {isCrm && <StatusField form={form} />}
    </div>
    <div className="@3xs:col-span-2 grid auto-cols-fr @xl:grid-flow-col gap-x-4 gap-y-3">
      <TextField form={form} name="name" label="Nom / Raison sociale" placeholder={`Nom du ${type}`} required />
      <TextField form={form} name="societe" label="Société" placeholder="Espace ou organisation" />
    </div>
  </div>
);

const StatusField = ({ form }: { form: PartnerSchemaForm }) => (
  <Field form={form} name="status">
    {({ value, onChange }) => (
      <Select
        mode="label"
        label="Statut CRM"
        options={toOptions(crmPartnerStatusWords)}
        value={value}
        onChange={(text) => {
          const status = crmPartnerStatuses.find((known) => known === text) ?? value;
          onChange(status);
          form.setValue("actif", isActiveStatus(status));
        }}
      />
    )}
  </Field>
);
