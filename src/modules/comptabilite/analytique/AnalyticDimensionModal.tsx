/*
 * Asks for the name and the two rules of a new analytic axis and creates it. The schema form holds
 * the values, sends them to accountingApi and closes the modal through onClose on success.
 */
import { CheckboxField } from "@/ui/form/CheckboxField";
import { FormModal } from "@/ui/form/FormModal";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { analyticDimensionInputSchema } from "../records/analytics";

/**
 * Lives outside the component, so each render passes the same object. A new axis starts as
 * optional, with several values allowed per line.
 */
const newDimension = { name: "", allowMultipleValues: true, required: false };

export const AnalyticDimensionModal = ({ onClose }: { onClose: () => void }) => {
  // Invalidating the bare "comptabilite" prefix covers the list of axes and the module's other
  // queries. The rules chosen here matter, as the axis can't be changed after its creation.
  const form = useSchemaForm(analyticDimensionInputSchema, newDimension, {
    latest: undefined,
    submit: accountingApi.createAnalyticDimension,
    success: "Axe analytique créé.",
    failure: "Création de l’axe impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: onClose,
  });

  return (
    <FormModal form={form} titre="Nouvel axe analytique" submitLabel="Créer l’axe" onClose={onClose}>
      <TextField form={form} name="name" label="Nom" placeholder="Projet" required />
      <CheckboxField
        form={form}
        name="allowMultipleValues"
        label="Plusieurs valeurs par ligne"
        hint="Le montant est partagé à parts égales."
      />
      <CheckboxField
        form={form}
        name="required"
        label="Axe obligatoire"
        hint="Chaque ligne de charge ou de produit saisie devra être ventilée sur cet axe."
      />
      <p className="text-muted text-sm">Un axe ne peut plus être modifié après sa création.</p>
    </FormModal>
  );
};
