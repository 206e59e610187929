import { useId, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { Modal } from "@/ui/modal/Modal";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import type { WifiPlanLimitsInput, WifiRouterPlanConfiguration } from "../records/plan";
import { useWifiResource } from "../useWifiResource";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";
import { limitsFormSchema, toLimitsForm } from "./limitsForm";

type DialogProps = {
  siteId: number;
  deviceId: number;
  deviceName: string;
  /** The plan to show first; by default the router’s first. */
  initialPlanId?: number;
  onClose: () => void;
};

/** The limits that one router enforces for each plan. Another router starts anew, out of reach of a late answer. */
export const WifiRouterConfigurationModal = ({ open, ...props }: DialogProps & { open: boolean }) =>
  open && <LimitsDialog key={`${props.siteId}/${props.deviceId}/${props.initialPlanId}`} {...props} />;

const planOption = ({ planId, planName, planCode, configured }: WifiRouterPlanConfiguration) => ({
  value: planId,
  label: `${planName} · ${planCode}${configured ? "" : " · non configuré"}`,
});

const LimitsDialog = ({ siteId, deviceId, deviceName, initialPlanId, onClose }: DialogProps) => {
  const formId = useId();
  const key = ["planConfigurations", siteId, deviceId];
  const router = useWifiResource(key, () => wifiApi.routerPlanConfigurations(siteId, deviceId), { noCache: true });
  useToastFeedback({ error: router.error?.message });
  const plans = router.data?.plans ?? [];
  const [chosenId, setChosenId] = useState(initialPlanId);
  const selected = chosenId === undefined ? plans[0] : plans.find(({ planId }) => planId === chosenId);

  const save = useAction(
    (limits: WifiPlanLimitsInput) => wifiApi.updateRouterPlanConfiguration(siteId, deviceId, limits),
    {
      success: "Configuration du tarif enregistrée directement sur le routeur.",
      failure: wifiWriteFailure(),
      reloadsIfLost: [["wifi", ...key]],
      onSuccess: (saved) =>
        router.replace(
          (read) => read && { plans: read.plans.map((plan) => (plan.planId === saved.planId ? saved : plan)) },
        ),
    },
  );

  return (
    <Modal
      open
      titre={`Configuration · ${deviceName}`}
      onClose={onClose}
      actions={
        <Button
          type="submit"
          form={formId}
          look="main"
          busy={save.isPending}
          disabled={!selected}
          className="max-sm:w-full"
        >
          Enregistrer sur le routeur
        </Button>
      }
    >
      <div className="flex flex-col gap-3">
        {router.isLoading && (
          <div role="status" aria-busy aria-label="Lecture de la configuration RouterOS">
            <ListSkeleton />
          </div>
        )}
        <FailureBanner title="Configuration du routeur inaccessible" error={save.error ?? router.error} />
        {!router.isLoading && plans.length === 0 && (
          <p className="text-muted">
            Aucun tarif commercial n’est disponible. Créez d’abord un tarif, puis configurez ici son profil User
            Manager.
          </p>
        )}
        {plans.length > 0 && (
          <Select
            mode="label"
            label="Tarif"
            options={plans.map(planOption)}
            value={selected?.planId}
            onChange={(planId) => setChosenId(Number(planId))}
          />
        )}
        {/* Refilled when another plan is chosen, and when this one’s saved limits change. */}
        {selected && <LimitsForm key={JSON.stringify(selected)} id={formId} limits={selected} onSave={save.run} />}
      </div>
    </Modal>
  );
};

const limitFields = [
  { name: "validityMinutes", label: "Validité (minutes)", placeholder: "Illimitée" },
  { name: "usageMinutes", label: "Temps d’utilisation total (minutes)", placeholder: "Illimité" },
  { name: "dataLimitMb", label: "Quota de données (Mo)", placeholder: "Illimité" },
  { name: "uploadRateKbps", label: "Débit montant (Kbit/s)", placeholder: "Illimité" },
  { name: "downloadRateKbps", label: "Débit descendant (Kbit/s)", placeholder: "Illimité" },
] as const;

type LimitsFormProps = {
  id: string;
  limits: WifiPlanLimitsInput;
  onSave: (limits: WifiPlanLimitsInput) => Promise<unknown>;
};

const LimitsForm = ({ id, limits, onSave }: LimitsFormProps) => {
  const form = useSchemaForm(limitsFormSchema, toLimitsForm(limits), { submit: onSave });
  return (
    <Form form={form} id={id} aria-label="Durée, quota et débits" className="grid items-start gap-3 sm:grid-cols-2">
      {limitFields.map((field) => (
        <NumberField key={field.name} form={form} {...field} min={1} step="any" whenEmpty={null} />
      ))}
      <NumberField form={form} name="maxConcurrentSessions" label="Sessions simultanées" min={1} required />
    </Form>
  );
};
