import { ArrowUp } from "lucide-react";
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { assetsApi } from "../../assetsApi";
import { assetUpgradeSchema, newUpgrade } from "../../records/repair";
import { assetUpgradeTypeWords } from "../../records/words";
import type { AssetDialogProps } from "../useAssetBundle";
import { useAssetDialogForm } from "../useAssetDialogForm";

export const AssetUpgradeModal = (dialog: AssetDialogProps) => {
  const form = useAssetDialogForm(dialog, assetUpgradeSchema, newUpgrade, {
    submit: (_, creationId, typed) => assetsApi.createUpgrade(dialog.uid, typed, creationId),
    success: "Upgrade capitalisé enregistré.",
    failure: "L’enregistrement de l’upgrade a produit une erreur invalide.",
  });
  if (!dialog.open) return null;

  return (
    <FormModal
      form={form}
      titre="Nouvel upgrade"
      submitIcon={ArrowUp}
      submitLabel={form.isSending ? "Enregistrement..." : "Capitaliser"}
      onClose={dialog.onClose}
    >
      <TextField form={form} name="title" label="Titre" required />
      <SelectField
        form={form}
        name="upgradeType"
        label="Type d’upgrade"
        placeholder="Choisissez votre type d’upgrade"
        options={toOptions(assetUpgradeTypeWords)}
      />
      <TextAreaField form={form} name="description" label="Description" rows={2} />
      <div className="grid gap-3 sm:grid-cols-2">
        <AmountField form={form} name="upgradeCost" label="Coût upgrade" />
        <AmountField form={form} name="capitalizedAmount" label="Montant capitalisé" />
        <TextField form={form} name="upgradedBy" label="Responsable" />
        <DateField form={form} name="upgradeDate" label="Date" />
      </div>
    </FormModal>
  );
};
