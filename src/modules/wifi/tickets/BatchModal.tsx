/*
 * Form that creates a batch of Wi-Fi tickets for one site. The parent hands over the plans and
 * devices already loaded; the modal narrows them to choices, validates the input with the batch
 * schema and posts it through wifiApi. On success the form refreshes the lists that depend on
 * batches and closes the modal. On failure the error stays in the form and is shown by the banner
 * and by MissingLimits.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { FormModal } from "@/ui/form/FormModal";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { MissingLimits } from "../forfaits/MissingLimits";
import { type WifiDevice, wifiDeviceState, wifiDeviceStateWords } from "../records/device";
import type { WifiPlan } from "../records/plan";
import { wifiVoucherBatchInputSchema } from "../records/voucher";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

type BatchModalProps = { siteId: number; plans: WifiPlan[]; devices: WifiDevice[]; onClose: () => void };

/**
 * Returns the value only when there is exactly one choice. With none or several it returns null,
 * so the user has to choose.
 */
const onlyValue = ([first, ...others]: { value: number }[]) => (first && others.length === 0 ? first.value : null);

export const BatchModal = ({ siteId, plans, devices, onClose }: BatchModalProps) => {
  // Inactive plans are left out, so a single active plan among several is still preselected below.
  const planOptions = plans
    .filter(({ active }) => active)
    .map(({ planId, name, price, currency }) => ({
      value: planId,
      label: `${name} · ${formatAccountingAmount(price, currency)}`,
    }));
  // Only the lifecycle status decides whether a router is offered; its presence merely shows in
  // the label.
  const routerOptions = devices
    .filter(({ lifecycleStatus }) => lifecycleStatus === "active")
    .map(({ deviceId, name, lifecycleStatus, presence }) => ({
      value: deviceId,
      label: `${name} · ${wordOf(wifiDeviceStateWords, wifiDeviceState(lifecycleStatus, presence.status))}`,
    }));

  const newBatch = {
    planId: onlyValue(planOptions),
    deviceId: onlyValue(routerOptions),
    name: "",
    quantity: 10,
    prefix: "WIFI-",
  };
  // A batch brings new tickets with it, so both the batch list and the voucher list are
  // invalidated. The batches page counts tickets per batch from the second one.
  const form = useSchemaForm(wifiVoucherBatchInputSchema, newBatch, {
    latest: undefined,
    submit: (input, creationId) => wifiApi.createVoucherBatch(siteId, input, creationId),
    success: "Lot de tickets créé.",
    failure: wifiWriteFailure(),
    invalidates: [
      ["wifi", "batches"],
      ["wifi", "vouchers"],
    ],
    onSuccess: onClose,
  });

  // Read during the render so that MissingLimits receives the plan and router currently chosen;
  // with no router chosen, its device is undefined.
  const { planId, deviceId } = form.getValues();

  // FormModal gets the form with its error set to null, because the failure is displayed inside
  // the modal by FailureBanner and MissingLimits. The fields still receive the real form.
  return (
    <FormModal
      form={{ ...form, error: null }}
      titre="Nouveau lot de tickets"
      submitLabel="Générer et provisionner"
      onClose={onClose}
    >
      <div className="grid gap-3 sm:grid-cols-2">
        <SelectField
          form={form}
          name="planId"
          label="Plan"
          placeholder={planOptions.length > 0 ? "Sélectionner un plan" : "Aucun tarif actif"}
          options={planOptions}
          required
        />
        <SelectField
          form={form}
          name="deviceId"
          label="Routeur en ligne"
          placeholder={routerOptions.length > 0 ? "Sélectionner un routeur" : "Aucun routeur en service"}
          options={routerOptions}
          required
        />
      </div>
      <TextField form={form} name="name" label="Nom du lot" required />
      <div className="grid grid-cols-2 gap-3">
        <NumberField form={form} name="quantity" label="Quantité" inputMode="numeric" required />
        <TextField form={form} name="prefix" label="Préfixe" required />
      </div>
      <FailureBanner title="Création du lot impossible" error={form.error} />
      <MissingLimits
        error={form.error}
        siteId={siteId}
        planId={planId}
        device={devices.find((device) => device.deviceId === deviceId)}
        onClose={form.clearError}
      />
    </FormModal>
  );
};
