/*
 * Asks for a last confirmation before a copy, a deletion or an ejection. The caller supplies a
 * PendingTransfer, whose kind selects the title, the explanation and the look of the button. The
 * dialog sends nothing itself: onConfirm and onClose go back to the caller, which decides when it
 * disappears.
 */
import { Button } from "@/ui/buttons/Button";
import { Modal } from "@/ui/modal/Modal";
import type { TransferEntry, TransferTarget } from "../records/transfers";
import { describePlace, formatCapacity } from "./transferTexts";

/** It keeps its medium, which may be unplugged while the dialog is open. */
export type PendingTransfer = {
  /**
   * Browsing is missing here because it starts at once, without a dialog.
   */
  kind: "copy" | "delete" | "eject";
  /**
   * The file to delete; null for a copy or an ejection.
   */
  entry: TransferEntry | null;
  target: TransferTarget;
};

type TransferConfirmationProps = {
  pending: PendingTransfer;
  /** What a copy takes. */
  works: readonly { titrePrincipal: string }[];
  /**
   * Shown behind the medium's name, as the folder that the operation will use.
   */
  folder: string;
  /**
   * While true, neither the back button nor the modal's own closing does anything, so the dialog
   * stays until the outcome is known.
   */
  isBusy: boolean;
  /**
   * False also while a request runs, which is why the warning about a lost medium is shown only
   * when isBusy is false too.
   */
  canConfirm: boolean;
  onConfirm: () => void;
  onClose: () => void;
};

const titles = {
  copy: "Confirmer le transfert",
  delete: "Confirmer la suppression",
  eject: "Déconnecter le support",
};

/**
 * Deletion is the remaining case after the two tests. A missing size becomes null, which
 * formatCapacity writes as "Non communiqué".
 */
const describe = ({ kind, entry }: PendingTransfer) => {
  if (kind === "copy")
    return "Les fichiers seront copiés directement depuis cet ordinateur. L’espace disponible, les contraintes du support et l’intégrité seront contrôlés. Les fichiers existants différents ne seront pas écrasés.";
  if (kind === "eject")
    return "La déconnexion attendra les opérations déjà engagées sur cet appareil. Windows peut refuser l’éjection si une autre application l’utilise.";
  return `Supprimer définitivement le fichier « ${entry?.name} » (${formatCapacity(entry?.sizeBytes ?? null)}) ? Aucun autre fichier ne sera supprimé. Une modification détectée depuis ce relevé bloquera l’opération.`;
};

/** Stays open after a failure, and while its medium is gone. */
export const TransferConfirmation = ({
  pending,
  works,
  folder,
  isBusy,
  canConfirm,
  onConfirm,
  onClose,
}: TransferConfirmationProps) => (
  <Modal
    open
    titre={titles[pending.kind]}
    onClose={() => isBusy || onClose()}
    actions={
      <>
        <Button disabled={isBusy} onClick={onClose}>
          Retour
        </Button>
        <Button
          look={pending.kind === "delete" ? "danger" : "main"}
          busy={isBusy}
          disabled={!canConfirm}
          onClick={onConfirm}
        >
          {isBusy ? "Enregistrement…" : "Confirmer"}
        </Button>
      </>
    }
  >
    <p className="mb-2 font-semibold">{describePlace(pending.target, folder)}</p>
    {pending.kind === "copy" && (
      <p className="mb-2">
        {works.length > 1 ? `${works.length} œuvres` : "Œuvre"} à copier :{" "}
        {works.map(({ titrePrincipal }) => titrePrincipal).join(", ")}
      </p>
    )}
    <p>{describe(pending)}</p>
    {!canConfirm && !isBusy && (
      <p role="status" className="mt-2 rounded-control bg-warning-soft p-3 text-warning">
        Ce support n’est plus sélectionné : il a été débranché, ou la connexion a été coupée. Revenez en arrière pour le
        choisir de nouveau.
      </p>
    )}
  </Modal>
);
