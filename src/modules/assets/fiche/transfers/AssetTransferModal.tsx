/*
 * Asks for the new owner, the new place, the date and a note of a transfer, and sends them for one
 * asset. The form and its write come from `useAssetDialogForm`, which takes its messages, error
 * banner and reload from the bundle state. A successful save empties the form and closes the
 * dialog; a failure leaves both as they are.
 */
import type { Lieu } from "@/core/records/lieu";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { assetsApi } from "../../assetsApi";
import { assetTransferSchema } from "../../records/transfer";
import { OwnerField } from "../../widgets/OwnerField";
import { PlaceField } from "../../widgets/PlaceField";
import type { AssetDialogProps } from "../useAssetBundle";
import { useAssetDialogForm } from "../useAssetDialogForm";

/**
 * These are also the values that `form.reset()` goes back to after a save. Null stands for no
 * choice in the two selects.
 */
const newTransfer = { toOwnerId: null, toLocationId: null, transferDate: "", note: "" };

type AssetTransferModalProps = AssetDialogProps & {
  lieux: Lieu[];
  /** The name of who has the asset now. */
  owner: string | null;
};

/**
 * What remains in `dialog` is exactly `AssetDialogProps`, so it can go to the form hook whole.
 */
export const AssetTransferModal = ({ lieux, owner, ...dialog }: AssetTransferModalProps) => {
  const form = useAssetDialogForm(dialog, assetTransferSchema, newTransfer, {
    // The hook also offers the fields as they were typed, as a third argument; a transfer needs
    // only the schema's output.
    submit: (transfer, creationId) => assetsApi.createTransfer(dialog.uid, transfer, creationId),
    success: "Transfert enregistré.",
    failure: "L’enregistrement du transfert a produit une erreur invalide.",
  });
  // This must stay below the form hook. React needs the same hooks on each render, and the form
  // has to live on while the dialog is closed to keep what was typed.
  if (!dialog.open) return null;

  // The hint on the current owner appears only when `owner` is neither null nor empty.
  return (
    <FormModal
      form={form}
      titre="Nouveau transfert"
      submitLabel={form.isSending ? "Transfert..." : "Transférer"}
      onClose={dialog.onClose}
    >
      <div className="flex flex-col gap-1">
        <OwnerField
          form={form}
          name="toOwnerId"
          label="Nouveau propriétaire"
          placeholder="Sélectionnez un nouveau propriétaire"
        />
        {owner && (
          <p className="wrap-anywhere text-muted text-sm">
            Propriétaire actuel : {owner}. Pour reprendre le bien, retirez son propriétaire dans « Settings ».
          </p>
        )}
      </div>
      <PlaceField
        form={form}
        name="toLocationId"
        label="Nouvel emplacement"
        placeholder="Sélectionnez un nouvel emplacement"
        lieux={lieux}
      />
      <DateField form={form} name="transferDate" label="Date" />
      <TextAreaField form={form} name="note" label="Note" />
    </FormModal>
  );
};
