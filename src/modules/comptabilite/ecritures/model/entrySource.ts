import { wordOf } from "@/core/values/words";
import { type AccountingEntry, type EntrySource, sourceEntityWords, sourceModuleWords } from "../../records/entry";

type Origin = EntrySource & Pick<AccountingEntry, "reversedEntryId">;

const readSource = ({ sourceModule, sourceEntityType, sourceEntityId }: EntrySource) => {
  if (sourceModule === null) return null;
  if (sourceEntityType === null || sourceEntityId === null)
    throw new Error("La relation source de l’écriture est incomplète.");
  return { module: sourceModule, type: sourceEntityType, id: sourceEntityId };
};

/** The page of the operation that an entry comes from. */
export const entrySourcePath = (entry: Origin) => {
  if (entry.reversedEntryId !== null) return `/espace/comptabilite/entries/${entry.reversedEntryId}`;
  const source = readSource(entry);
  if (!source) return null;
  if (source.module === "assets") return "/espace/assets";
  if (source.module === "treasury") return "/espace/comptabilite/cash";
  const id = encodeURIComponent(source.id);
  const paths: Record<string, string> = {
    "facturation invoice": `/espace/facturation/factures/${id}`,
    "ventes order": `/espace/ventes/orders/${id}/preview`,
    "inventaire movement": `/espace/inventaire/mouvements/${id}`,
    "crm partner": `/espace/crm/${id}`,
  };
  return paths[`${source.module} ${source.type}`] ?? null;
};

export const entrySourceLabel = (entry: Origin) => {
  if (entry.reversedEntryId !== null) return `Contrepassation de l’écriture #${entry.reversedEntryId}`;
  const source = readSource(entry);
  if (!source) return "Saisie manuelle";
  return `${wordOf(sourceModuleWords, source.module)} · ${wordOf(sourceEntityWords, source.type)} #${source.id}`;
};
