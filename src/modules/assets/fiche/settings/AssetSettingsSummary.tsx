import { useWatch } from "react-hook-form";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { DetailList } from "@/ui/cards/DetailList";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { formatNumber } from "@/ui/format";
import { assetConditionLabel, assetDepreciationMethodLabel, assetStatusLabel } from "../../records/labels";
import type { AssetReferences } from "../../registre/useAssetReferences";
import { warrantyPeriod } from "../overview/overviewTexts";
import type { AssetSettings, AssetSettingsForm } from "./assetSettings";

type AssetSettingsSummaryProps = {
  form: SchemaForm<AssetSettingsForm, AssetSettings>;
  references: AssetReferences;
  currency: string;
};

/** The form’s current values, saved or not. */
export const AssetSettingsSummary = ({
  form,
  references: { types, categories },
  currency,
}: AssetSettingsSummaryProps) => {
  const values = useWatch({ control: form.control });
  const residualAmount = Number.parseFloat(String(values.residualValueAmount));
  return (
    <div className="card [&>dl>:last-child]:col-span-full">
      <DetailList
        details={[
          ["Référence", values.code || "-"],
          ["Nom", values.name || "-"],
          ["Type", types.find(({ id }) => id === values.typeId)?.name ?? "-"],
          ["Catégorie", categories.find(({ id }) => id === values.categoryId)?.name ?? "-"],
          ["Cycle de vie", assetStatusLabel(values.status)],
          ["État matériel", assetConditionLabel(values.conditionStatus)],
          ["Amortissement", assetDepreciationMethodLabel(values.depreciationMethod)],
          ["Durée de vie", `${values.usefulLifeMonths || "-"} mois`],
          [
            "Résiduel montant",
            Number.isFinite(residualAmount) ? formatAccountingAmount(residualAmount, currency) : "-",
          ],
          ["Résiduel taux", `${formatNumber(values.residualValueRate ?? 0)}\u00a0%`],
          ["Marque", values.brand || "-"],
          ["Modèle", values.model || "-"],
          ["Numéro série", values.serialNumber || "-"],
          ["Code-barres / QR", values.barcodeValue || "-"],
          ["Garantie", warrantyPeriod(values)],
        ]}
      />
    </div>
  );
};
