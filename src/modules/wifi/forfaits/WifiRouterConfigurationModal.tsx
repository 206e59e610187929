import { Activity, useId, useState } from "react";
import { useFormState, useWatch } from "react-hook-form";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { Select } from "@/ui/inputs/Select";
import { Modal } from "@/ui/modal/Modal";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import type { WifiPlanLimitsInput, WifiRouterPlanConfiguration } from "../records/plan";
import { useWifiResource } from "../useWifiResource";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";
import { limitsFormSchema, toLimitsForm, type WifiRouterPlanForm } from "./limitsForm";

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
  /** The last one is shown. What was typed for the others comes back with them. */
  const [chosenIds, setChosenIds] = useState(initialPlanId === undefined ? [] : [initialPlanId]);
  const selected = chosenIds.length === 0 ? plans[0] : plans.find(({ planId }) => planId === chosenIds.at(-1));
  const opened = plans.filter((plan) => plan === selected || chosenIds.includes(plan.planId));
  const choose = (planId: number) => setChosenIds((ids) => [...ids, ...(selected ? [selected.planId] : []), planId]);
  const formIdOf = (plan: typeof selected) => `${formId}-${plan?.planId}`;

  /** The form of one plan at a time saves; the dialog’s button follows it. */
  const save = useAction((submit: () => Promise<void>) => submit());
  const showSaved = (saved: WifiRouterPlanConfiguration) =>
    router.replace(
      (read) => read && { plans: read.plans.map((plan) => (plan.planId === saved.planId ? saved : plan)) },
    );

  return (
    <Modal
      open
      titre={`Configuration · ${deviceName}`}
      onClose={onClose}
      actions={
        <Button
          type="submit"
          form={formIdOf(selected)}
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
        <FailureBanner title="Configuration du routeur inaccessible" error={router.error} />
        {router.data && plans.length === 0 && (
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
            onChange={(planId) => choose(Number(planId))}
          />
        )}
        {opened.map((plan) => (
          <Activity key={plan.planId} mode={plan === selected ? "visible" : "hidden"}>
            <LimitsForm
              id={formIdOf(plan)}
              {...{ siteId, deviceId }}
              limits={plan}
              onSubmit={save.run}
              onSaved={showSaved}
            />
          </Activity>
        ))}
      </div>
    </Modal>
  );
};

const describeFailure = wifiWriteFailure();

const limitFields = [
  {
    name: "validityMinutes",
    label: "Validité (minutes)",
    placeholder: "Illimitée",
    labelInfo: "Comptée dès le début de l’accès, même hors connexion. Ex. 1440 pour un jour.",
  },
  {
    name: "usageMinutes",
    label: "Temps d’utilisation total (minutes)",
    placeholder: "Illimité",
    labelInfo: "Seul le temps passé en ligne compte. Ex. 60 pour une heure.",
  },
  { name: "dataLimitMb", label: "Quota de données (Mo)", placeholder: "Illimité" },
  { name: "uploadRateKbps", label: "Débit montant (Kbit/s)", placeholder: "Illimité" },
  { name: "downloadRateKbps", label: "Débit descendant (Kbit/s)", placeholder: "Illimité" },
] as const;

type LimitsFormProps = {
  id: string;
  siteId: number;
  deviceId: number;
  limits: WifiRouterPlanConfiguration;
  onSubmit: (submit: () => Promise<void>) => Promise<unknown>;
  onSaved: (saved: WifiRouterPlanConfiguration) => void;
};

const LimitsForm = ({ id, siteId, deviceId, limits, onSubmit, onSaved }: LimitsFormProps) => {
  const form = useSchemaForm(limitsFormSchema, toLimitsForm(limits), {
    submit: (input) => wifiApi.updateRouterPlanConfiguration(siteId, deviceId, input),
    latest: async () => {
      const { plans } = await wifiApi.routerPlanConfigurations(siteId, deviceId);
      return toLimitsForm(plans.find(({ planId }) => planId === limits.planId) ?? limits);
    },
    success: "Configuration du tarif enregistrée directement sur le routeur.",
    failure: describeFailure,
    reloadsIfLost: [["wifi", "planConfigurations", siteId, deviceId]],
    onSuccess: (saved): void => {
      onSaved(saved);
      form.reset(toLimitsForm(saved));
    },
  });
  return (
    <Form
      id={id}
      form={{ ...form, error: null, submit: async () => void (await onSubmit(form.submit)) }}
      aria-label="Durée, quota et débits"
      className="grid items-start gap-3 sm:grid-cols-2"
    >
      {limitFields.map((field) => (
        <NumberField key={field.name} form={form} decimals={6} {...field} />
      ))}
      <NumberField form={form} name="maxConcurrentSessions" label="Sessions simultanées" required />
      <LimitsStatus form={form} isConfigured={limits.configured} />
      <div className="col-span-full empty:hidden">
        <FailureBanner title="Configuration du routeur inaccessible" error={form.error} />
      </div>
    </Form>
  );
};

type LimitsStatusProps = { form: SchemaForm<WifiRouterPlanForm, WifiPlanLimitsInput>; isConfigured: boolean };

/** Whether the router has what the fields show, and whether it ever ends a ticket. */
const LimitsStatus = ({ form, isConfigured }: LimitsStatusProps) => {
  const { isDirty } = useFormState({ control: form.control });
  const ends = useWatch({ control: form.control, name: ["validityMinutes", "usageMinutes", "dataLimitMb"] });
  return (
    <div role="status" className="font-semibold text-sm sm:col-span-2">
      {isConfigured && !isDirty && <p className="text-success">Ces limites sont enregistrées sur le routeur.</p>}
      {isConfigured && isDirty && <p className="text-warning">Les tickets déjà vendus à ce tarif changeront aussi.</p>}
      {ends.every((limit) => limit === null) && (
        <p className="text-warning">Sans durée ni quota, ces tickets n’expirent jamais.</p>
      )}
    </div>
  );
};
