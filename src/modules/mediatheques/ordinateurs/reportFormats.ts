/**
 * Words sizes in French, in units of 1024, and says whether a disk report is recent enough to rely
 * on.
 */
const oneDecimal = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 1 });
const twoDecimals = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 2 });

export const formatGigabytes = (bytes: number) => `${twoDecimals.format(bytes / 1024 ** 3)} Go`;

export const formatMegabytes = (bytes: number) => `${oneDecimal.format(bytes / 1024 ** 2)} Mo`;

export const formatFileSize = (bytes: number) => {
  // The unit is chosen before rounding, so 1 048 575 bytes read "1 024 Ko" and one byte more reads
  // "1 Mo".
  if (bytes < 1024 ** 2) return `${oneDecimal.format(bytes / 1024)} Ko`;
  return bytes < 1024 ** 3 ? formatMegabytes(bytes) : formatGigabytes(bytes);
};

const freshMs = 2 * 60 * 60 * 1000;

/** When the disks were last examined, with a warning once that is long ago. */
export const describeDiskReport = (observedAt: string | null, formatReportTime: (moment: string) => string) => {
  const text = observedAt
    ? `Dernier diagnostic matériel : ${formatReportTime(observedAt)}`
    : "Aucun diagnostic matériel reçu.";
  // An unreadable date parses to NaN, fails the comparison and so gets the warning too.
  if (observedAt && Date.now() - Date.parse(observedAt) <= freshMs) return text;
  return `${text} — Données manquantes ou anciennes ; ne pas conclure à un disque sain.`;
};
