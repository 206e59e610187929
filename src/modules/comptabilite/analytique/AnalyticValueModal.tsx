/*
 * Adds a value, with its name and code, to the axis it is opened for. A success closes it and
 * invalidates the module's queries, among them the list that the axis cards are filled from.
 */
import { FormModal } from "@/ui/form/FormModal";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { type AnalyticDimension, analyticValueInputSchema } from "../records/analytics";

type AnalyticValueModalProps = { dimension: AnalyticDimension; onClose: () => void };

export const AnalyticValueModal = ({ dimension: { dimensionId, name }, onClose }: AnalyticValueModalProps) => {
  // dimensionId has no field in the form: it travels from these starting values to the submission,
  // which ties the new value to its axis. Both texts start blank and are required.
  const newValue = { dimensionId, code: "", name: "" };
  const form = useSchemaForm(analyticValueInputSchema, newValue, {
    latest: undefined,
    submit: accountingApi.createAnalyticValue,
    success: "Valeur analytique ajoutée.",
    failure: "Ajout de la valeur impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: onClose,
  });

  return (
    <FormModal form={form} titre={`Nouvelle valeur de l’axe ${name}`} submitLabel="Ajouter la valeur" onClose={onClose}>
      <TextField form={form} name="name" label="Nom" required />
      <TextField form={form} name="code" label="Code" required />
    </FormModal>
  );
};
