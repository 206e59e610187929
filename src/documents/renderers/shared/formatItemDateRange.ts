import { formatDateParts } from "../../model/cvDates";
import type { CvDatedItem } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import { cvFieldText } from "./infoRows";

/**
 * "mars 2021 - Ce jour", or "2025" where both ends say the same. An end that was begun but prints nothing (a month
 * without its year) keeps its dash, unless `dropsEmptyDates` is set.
 */
export const formatItemDateRange = (item: CvDatedItem, dates: CvRender["dates"], dropsEmptyDates = false) => {
  const formatEnd = (...parts: unknown[]) => {
    const [jour, mois, annee] = parts.map(cvFieldText);
    if (!jour && !mois && !annee) return [];
    const text = formatDateParts({ ...dates, jour, mois, annee, format: dates.formatKind, length: dates.formatLength });
    return text || !dropsEmptyDates ? [text] : [];
  };
  const ends = [
    ...formatEnd(item.debutJour, item.debutMois, item.debutAnnee),
    ...(item.finAujourdHui ? ["Ce jour"] : formatEnd(item.finJour, item.finMois, item.finAnnee)),
  ];
  return [...new Set(ends)].join(" - ");
};
