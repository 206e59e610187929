import { AmountField } from "@/ui/form/AmountField";
import { FormModal } from "@/ui/form/FormModal";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { type WifiPlan, wifiPlanActivationWords, wifiPlanInputSchema } from "../records/plan";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

type WifiPlanModalProps = {
  /** The plan to edit; none for a new one. */
  plan?: WifiPlan;
  onCreated: (plan: WifiPlan) => void;
  onClose: () => void;
};

const newPlan = {
  name: "",
  code: "",
  description: "",
  price: Number.NaN,
  maxDevices: 1,
  activationMode: "onFirstConnection",
  active: true,
  metadata: {},
};

const toValues = (plan: WifiPlan) => ({ ...plan, metadata: {} });

export const WifiPlanModal = ({ plan, onCreated, onClose }: WifiPlanModalProps) => {
  const form = useSchemaForm(wifiPlanInputSchema, plan ? toValues(plan) : newPlan, {
    submit: (input, creationId) =>
      plan ? wifiApi.updatePlan(plan.planId, input) : wifiApi.createPlan(input, creationId),
    latest:
      plan && (async () => toValues((await wifiApi.plans()).find(({ planId }) => planId === plan.planId) ?? plan)),
    success: "Plan Wi‑Fi enregistré.",
    failure: wifiWriteFailure(),
    invalidates: [
      ["wifi", "plans"],
      ["wifi", "stationTariffs"],
    ],
    onSuccess: (saved) => {
      onClose();
      if (!plan) onCreated(saved);
    },
  });
  const submitLabel = plan ? "Enregistrer" : "Créer le plan";

  return (
    <FormModal
      // The failure is shown below, under a title.
      form={{ ...form, error: null }}
      titre={plan ? "Modifier le plan Wi‑Fi" : "Nouveau plan Wi‑Fi"}
      headerAction={<SwitchField form={form} name="active" label="Actif" />}
      submitLabel={form.isSending ? "Enregistrement…" : submitLabel}
      onClose={onClose}
    >
      <TextField
        form={form}
        name="name"
        label="Nom du plan"
        labelInfo="Ce nom permet de reconnaître l’offre dans la gestion Wi‑Fi."
        placeholder="Ex. Accès visiteurs"
        required
      />
      <div className="grid items-start gap-3 sm:grid-cols-2">
        <TextField
          form={form}
          name="code"
          label="Code du plan"
          labelInfo="Le code identifie le plan et ne peut plus être modifié après sa création."
          placeholder="Ex. WIFI-VISITEUR"
          disabled={Boolean(plan)}
          required
        />
        <AmountField form={form} name="price" label="Prix du plan" required />
        <NumberField
          form={form}
          name="maxDevices"
          label="Nombre d’appareils"
          labelInfo="Nombre d’appareils pouvant se connecter avec un même ticket."
          required
        />
        <SelectField
          form={form}
          name="activationMode"
          label="Début de l’accès"
          labelInfo="Choisissez quand l’accès associé au plan devient actif."
          placeholder="Choisir un mode d’activation"
          options={toOptions(wifiPlanActivationWords)}
        />
      </div>
      {!plan && (
        <p className="text-muted text-sm">
          La durée de l’accès, son quota et ses débits se choisissent ensuite, pour chaque routeur.
        </p>
      )}
      <TextAreaField
        form={form}
        name="description"
        label="Description (facultative)"
        placeholder="Ex. Accès Wi-Fi pour les visiteurs de l’établissement."
      />
      <FailureBanner title="Enregistrement du plan impossible" error={form.error} />
    </FormModal>
  );
};
