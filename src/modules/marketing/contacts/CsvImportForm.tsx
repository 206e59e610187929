import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { MarketingFormPanel } from "../frame/MarketingFormPanel";
import { marketingApi } from "../marketingApi";
import { type ContactImport, contactCsvColumns, contactImportSchema } from "../records/contact";

const newImport: ContactImport = { csv: "", filename: null, consentStatus: "opt_in", consentSource: "csv", tagIds: [] };

export const CsvImportForm = () => {
  const form = useSchemaForm(contactImportSchema, newImport, {
    latest: undefined,
    submit: marketingApi.importContacts,
    success: ({ unknownColumns }) =>
      unknownColumns.length > 0
        ? `Contacts importés. Colonnes laissées de côté : ${unknownColumns.join(", ")}.`
        : "Contacts importés.",
    failure: "marketing_import_unexpected_error",
    invalidates: [["marketing"]],
    onSuccess: (): void => form.reset(),
  });
  return (
    <MarketingFormPanel titre="Import CSV">
      <Form form={form} aria-label="Import CSV">
        <TextAreaField
          form={form}
          name="csv"
          label="Contacts au format CSV"
          placeholder={contactCsvColumns.join(",")}
          rows={14}
          spellCheck={false}
          autoCapitalize="none"
        />
        <Button type="submit" busy={form.isSending}>
          Importer
        </Button>
      </Form>
    </MarketingFormPanel>
  );
};
