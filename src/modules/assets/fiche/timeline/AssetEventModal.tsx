import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { assetsApi } from "../../assetsApi";
import { type AssetEventForm, assetEventSchema } from "../../records/event";
import { assetEventTypeWords } from "../../records/words";
import type { AssetDialogProps } from "../useAssetBundle";
import { useAssetDialogForm } from "../useAssetDialogForm";

const newEvent: AssetEventForm = { eventType: "maintenance", title: "", description: "", cost: 0, eventDate: "" };

export const AssetEventModal = (dialog: AssetDialogProps) => {
  const form = useAssetDialogForm(dialog, assetEventSchema, newEvent, {
    submit: (_, creationId, typed) => assetsApi.createEvent(dialog.uid, typed, creationId),
    success: "Événement ajouté à la timeline.",
    failure: "L’ajout de l’événement a produit une erreur invalide.",
  });
  if (!dialog.open) return null;

  return (
    <FormModal
      form={form}
      titre="Ajouter un événement"
      submitLabel={form.isPending ? "Ajout..." : "Ajouter"}
      onClose={dialog.onClose}
    >
      <SelectField
        form={form}
        name="eventType"
        label="Type"
        placeholder="Sélectionnez un type"
        options={toOptions(assetEventTypeWords)}
      />
      <TextField form={form} name="title" label="Titre" required />
      <div className="grid gap-3 sm:grid-cols-2">
        <DateField form={form} name="eventDate" label="Date" />
        <AmountField form={form} name="cost" label="Coût" />
      </div>
      <TextAreaField form={form} name="description" label="Description" />
    </FormModal>
  );
};
