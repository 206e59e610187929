import { countOf } from "@/core/values/countOf";
import type { AccountingJournal } from "./journal";

type Usage = Pick<AccountingJournal, "usage">;

export const journalSequenceSummary = ({
  sequenceCounters,
  sequenceStartNumber,
}: Pick<AccountingJournal, "sequenceCounters" | "sequenceStartNumber">) =>
  sequenceCounters.map(({ scope, nextNumber }) => `${scope} : ${nextNumber}`).join(" · ") ||
  `Nouveau · prochain ${sequenceStartNumber}`;

export const journalUsageSummary = ({ usage }: Usage) =>
  [
    countOf(usage.postedEntryCount, "comptabilisée"),
    `${usage.unpostedEntryCount} en cours`,
    countOf(usage.activeAutomationCount + usage.cashRegisterCount, "liaison"),
  ].join(" · ");

/** What keeps a journal from being deactivated. */
export const activeUseCount = ({ usage }: Usage) =>
  usage.unpostedEntryCount + usage.activeAutomationCount + usage.activeCashRegisterCount;

export const journalDeactivationHint = (journal: Usage) =>
  activeUseCount(journal) === 0
    ? "Ce journal peut être désactivé. Ses écritures comptabilisées resteront consultables avec leur libellé historique."
    : `${activeUseCount(journal)} utilisation(s) active(s) doivent être clôturées, comptabilisées ou réaffectées avant désactivation.`;
