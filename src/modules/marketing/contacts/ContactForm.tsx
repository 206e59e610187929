import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { MarketingFormPanel } from "../frame/MarketingFormPanel";
import { marketingApi } from "../marketingApi";
import { type ContactInput, contactInputSchema } from "../records/contact";

const newContact: ContactInput = {
  email: "",
  partenaireId: null,
  firstName: "",
  lastName: "",
  societe: "",
  telephone: "",
  status: "active",
  consentStatus: "opt_in",
  consentSource: "manual",
  source: "manual",
  customFields: {},
  tagIds: [],
};

export const ContactForm = () => {
  const form = useSchemaForm(contactInputSchema, newContact, {
    latest: undefined,
    submit: marketingApi.createContact,
    success: "Contact ajouté.",
    failure: "marketing_contact_unexpected_error",
    invalidates: [["marketing"]],
    onSuccess: (): void => form.reset(),
  });
  return (
    <MarketingFormPanel titre="Nouveau contact">
      <Form form={form} aria-label="Nouveau contact">
        <TextField form={form} name="email" type="email" label="Email" required />
        <div className="grid grid-cols-2 items-start gap-3">
          <TextField form={form} name="firstName" label="Prénom" />
          <TextField form={form} name="lastName" label="Nom" />
        </div>
        <TextField form={form} name="societe" label="Société" />
        <PhoneField form={form} name="telephone" label="Téléphone" placeholder="Téléphone" defaultCountry="mg" />
        <Button type="submit" look="main" busy={form.isSending}>
          Enregistrer
        </Button>
      </Form>
    </MarketingFormPanel>
  );
};
