import { useWatch } from "react-hook-form";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { MarketingFormPanel } from "../frame/MarketingFormPanel";
import { marketingApi } from "../marketingApi";
import { audienceFormSchema, audienceTypeWords } from "../records/audience";

const newAudience = { name: "", audienceType: "static", description: "" } as const;

/** A static audience takes all of `contactIds`, so it can’t be created until they are loaded. */
export const AudienceForm = ({ contactIds }: { contactIds: number[] | undefined }) => {
  const form = useSchemaForm(audienceFormSchema, newAudience, {
    latest: undefined,
    submit: (fields, creationId) => {
      const members = fields.audienceType === "static" && contactIds ? contactIds : [];
      return marketingApi.createAudience({ ...fields, contactIds: members, filters: {} }, creationId);
    },
    success: "Audience créée.",
    failure: "marketing_audience_unexpected_error",
    invalidates: [["marketing"]],
    onSuccess: (): void => form.reset(),
  });
  const isStatic = useWatch({ control: form.control, name: "audienceType" }) === "static";

  return (
    <MarketingFormPanel titre="Nouvelle audience">
      <Form form={form} aria-label="Nouvelle audience">
        <TextField form={form} name="name" label="Nom" required />
        <SelectField form={form} name="audienceType" label="Type" options={toOptions(audienceTypeWords)} />
        {isStatic && (
          <p className="-mt-1 text-muted text-sm">Elle réunit tous vos contacts actuels, sans les suivants.</p>
        )}
        <TextAreaField form={form} name="description" label="Description" rows={3} />
        <Button type="submit" look="main" busy={form.isSending} disabled={isStatic && !contactIds}>
          Créer
        </Button>
      </Form>
    </MarketingFormPanel>
  );
};
