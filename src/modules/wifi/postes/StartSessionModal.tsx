/*
 * Asks for a tariff in a modal and requests a Windows session with it on one station. The form
 * starts on the first tariff, and the current choice is watched to show its duration and price
 * before submitting. A successful answer only means that the request was made: the toast says so,
 * the site's session list is invalidated and the modal closes, while the station confirms later.
 */
import * as v from "valibot";
import { requiredId } from "@/core/records/inputs";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { showToast } from "@/ui/toasts/showToast";
import type { AssignedStationTariff } from "../records/station";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";
import { tariffOption } from "./tariffOption";

type StartSessionModalProps = {
  siteId: number;
  stationId: string;
  /**
   * An empty list makes the form start with no plan, and submitting stays disabled.
   */
  tariffs: AssignedStationTariff[];
  onClose: () => void;
};

/**
 * The form's plan can be null, which the schema answers with this message.
 */
const schema = v.object({ planId: requiredId("Choisissez un tarif.") });

export const StartSessionModal = ({ siteId, stationId, tariffs, onClose }: StartSessionModalProps) => {
  const form = useSchemaForm(
    schema,
    { planId: tariffs[0]?.planId ?? null },
    {
      latest: undefined,
      submit: ({ planId }, creationId) => wifiApi.startWindowsSession(siteId, stationId, planId, creationId),
      failure: wifiWriteFailure(),
      invalidates: [["wifi", "windowsSessions", siteId]],
      onSuccess: () => {
        showToast("info", "Ouverture demandée. Le poste doit confirmer la commande avant de déverrouiller Windows.");
        onClose();
      },
    },
  );
  const planId = useFormValue(form, "planId");
  // Undefined without a choice, or when the chosen plan is no longer among the tariffs passed in.
  // The price line is then hidden and the submit button disabled. For a tariff of 3600 seconds the
  // line shows 60 min.
  const tariff = tariffs.find((offered) => offered.planId === planId);

  return (
    <FormModal
      form={form}
      titre="Ouvrir une session Windows"
      submitLabel="Déverrouiller le poste"
      submitDisabled={!tariff}
      onClose={onClose}
    >
      <SelectField form={form} name="planId" label="Tarif de ce site" options={tariffs.map(tariffOption)} />
      {tariff && (
        <p>
          Durée : {tariff.durationSeconds / 60} min. Prix du tarif :{" "}
          <strong className="font-semibold">{formatAccountingAmount(tariff.price, tariff.currency)}</strong>.
          Encaissez-le à part : il n’entre ni dans les ventes Wi-Fi, ni dans la comptabilité.
        </p>
      )}
      <p className="text-muted text-sm">
        Le compte public sera déverrouillé uniquement après confirmation du service Windows.
      </p>
    </FormModal>
  );
};
