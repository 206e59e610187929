import { formatGigabytes } from "../ordinateurs/reportFormats";
import type { TransferKind, TransferOperation, TransferState } from "../records/transfers";

export const kindLabels: Record<TransferKind, string> = {
  copy: "Copie",
  browse: "Lecture du dossier",
  delete: "Suppression",
  eject: "Déconnexion",
};

/** What an operation's state is called, and what a person can still do with it. */
export const transferStates = {
  queued: { label: "En attente", tone: "neutral", canResume: false, canCancel: true },
  running: { label: "En cours", tone: "info", canResume: false, canCancel: true },
  paused: { label: "Interrompu · reprise possible", tone: "warning", canResume: true, canCancel: true },
  completed: { label: "Terminé", tone: "good", canResume: false, canCancel: false },
  failed: { label: "Échec", tone: "bad", canResume: true, canCancel: true },
  cancelled: { label: "Annulé", tone: "neutral", canResume: false, canCancel: false },
} as const satisfies Record<TransferState, object>;

const verificationTexts: Partial<Record<string, string>> = {
  sha256: "SHA-256 vérifié",
  sizeOnly: "Taille vérifiée · SHA-256 non vérifié",
};
export const verificationText = (verification: string) => verificationTexts[verification] ?? "Vérification à effectuer";

export const formatCapacity = (bytes: number | null) => (bytes === null ? "Non communiqué" : formatGigabytes(bytes));

/** "12.4 Mo/s · environ 3 min restantes", as far as it is known. */
export const formatSpeed = ({ bytesPerSecond, remainingSeconds }: TransferOperation["progress"]) => {
  if (bytesPerSecond === null) return null;
  const speed = `${(bytesPerSecond / 1024 ** 2).toFixed(1)} Mo/s`;
  return remainingSeconds === null ? speed : `${speed} · environ ${Math.ceil(remainingSeconds / 60)} min restantes`;
};
