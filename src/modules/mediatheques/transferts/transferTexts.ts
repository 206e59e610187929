import { formatGigabytes, formatMegabytes } from "../ordinateurs/reportFormats";
import type { TransferOperation } from "../records/transfers";

const verificationTexts: Partial<Record<string, string>> = {
  sha256: "SHA-256 vérifié",
  sizeOnly: "Taille vérifiée · SHA-256 non vérifié",
};

/** How a copy's files were checked; null where there is nothing to check. */
export const describeVerification = ({ kind, progress: { state, verification } }: TransferOperation) => {
  if (kind !== "copy" || state === "cancelled") return null;
  return verificationTexts[verification] ?? "Vérification à effectuer";
};

/** "Clé USB · E: · Films" */
export const describePlace = (target: TransferOperation["target"], folder: string) =>
  [target?.name, target?.storageName, folder].filter(Boolean).join(" · ");

export const formatCapacity = (bytes: number | null) => (bytes === null ? "Non communiqué" : formatGigabytes(bytes));

/** "12,4 Mo/s · environ 3 min restantes", as far as it is known. */
export const formatSpeed = ({ bytesPerSecond, remainingSeconds }: TransferOperation["progress"]) => {
  if (bytesPerSecond === null) return null;
  const speed = `${formatMegabytes(bytesPerSecond)}/s`;
  return remainingSeconds === null ? speed : `${speed} · environ ${Math.ceil(remainingSeconds / 60)} min restantes`;
};
