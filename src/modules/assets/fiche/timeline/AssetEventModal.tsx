import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { assetsApi } from "../../assetsApi";
import { type AssetEventForm, type AssetEventInput, assetEventSchema, isExitEvent } from "../../records/event";
import { type AssetEventType, assetEventTypeWords } from "../../records/words";
import type { AssetDialogProps } from "../useAssetBundle";
import { useAssetDialogForm } from "../useAssetDialogForm";

const newEvent: AssetEventForm = { eventType: "maintenance", title: "", description: "", cost: 0, eventDate: "" };

const keepsStatus = "Le bien garde son cycle de vie et sa valeur. Pour les changer, ouvrez « Settings ».";

const leaves = "Le bien quitte vos biens en service, et n’est plus amorti à partir du mois de cette date.";

/** What people expect of an event that only notes what happened. */
const eventLimits: Partial<Record<AssetEventType, string>> = {
  panne: keepsStatus,
  réparation: "Elle ne figurera pas dans « Réparations ». Pour cela, ouvrez « Repairs », puis « Nouvelle réparation ».",
  upgrade: "Il n’ajoute rien à la valeur du bien. Pour cela, enregistrez-le plutôt dans « Repairs ».",
  transfert:
    "Le bien garde son emplacement et son propriétaire. Pour les changer, ouvrez « Transfers », puis « Nouveau transfert ».",
  vente: leaves,
  perte: leaves,
  mise_au_rebut: leaves,
};

type EventFormProps = { form: SchemaForm<AssetEventForm, AssetEventInput> };

const EventAmount = ({ form }: EventFormProps) => {
  const isSale = useFormValue(form, "eventType") === "vente";
  return <AmountField form={form} name="cost" label={isSale ? "Prix de vente hors taxe" : "Coût"} />;
};

const EventLimits = ({ form, isStock }: EventFormProps & { isStock: boolean }) => {
  const eventType = useFormValue(form, "eventType");
  return (
    <p role="status" className="text-muted text-sm not-empty:mt-1">
      {isStock && isExitEvent({ eventType }) ? keepsStatus : eventLimits[eventType]}
    </p>
  );
};

type AssetEventModalProps = AssetDialogProps & { startsWith?: Partial<AssetEventForm> };

export const AssetEventModal = ({ startsWith, ...dialog }: AssetEventModalProps) => {
  const form = useAssetDialogForm(
    dialog,
    assetEventSchema,
    { ...newEvent, ...startsWith },
    {
      submit: (_, creationId, typed) => assetsApi.createEvent(dialog.uid, typed, creationId),
      success: "Événement ajouté à la timeline.",
      failure: "L’ajout de l’événement a produit une erreur invalide.",
    },
  );
  if (!dialog.open) return null;

  return (
    <FormModal
      form={form}
      titre="Ajouter un événement"
      submitLabel={form.isSending ? "Ajout..." : "Ajouter"}
      onClose={dialog.onClose}
    >
      <div>
        <SelectField
          form={form}
          name="eventType"
          label="Type"
          placeholder="Sélectionnez un type"
          options={toOptions(assetEventTypeWords)}
        />
        <EventLimits form={form} isStock={Boolean(dialog.state.query.data?.asset.stockTracking)} />
      </div>
      <TextField form={form} name="title" label="Titre" required />
      <div className="grid gap-3 sm:grid-cols-2">
        <DateField form={form} name="eventDate" label="Date" />
        <EventAmount form={form} />
      </div>
      <TextAreaField form={form} name="description" label="Description" />
    </FormModal>
  );
};
