import { useState } from "react";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { applyDefaultSalesTax, createEmptyLine } from "../lines/formLines";
import type { FormDocument } from "../lines/savePayloads";
import type { LoadedDocument } from "../lines/storedToForm";
import type { CommercialModule } from "../records/workflow";
import { documentKinds } from "./documentKinds";
import { useCrmPrefill } from "./useCrmPrefill";
import { useSalesTaxes } from "./useSalesTaxes";

export type DocumentContent = FormDocument & { documentDate: string };

/** The id of a stored document, a new document, or an address whose id is no number. */
export type DocumentToOpen = number | "new" | "invalid";

const emptyContent = (): DocumentContent => ({
  partnerId: null,
  documentDate: new Date().toISOString().slice(0, 10),
  validUntil: "",
  notes: "",
  lines: [createEmptyLine()],
});

/** What the form edits. The stored document, the default tax and the CRM’s prefill are each copied in once. */
export const useDocumentContent = (module: CommercialModule, toOpen: DocumentToOpen) => {
  const kind = documentKinds[module];
  const isNew = toOpen === "new";
  const workspaceCurrency = useAccountingCurrency();
  const [content, setContent] = useState(emptyContent);

  const [stored, setStored] = useState<LoadedDocument>();
  const load = typeof toOpen === "number" && !stored ? () => kind.load(toOpen) : null;
  const query = useEspaceQuery([module, "formulaire", toOpen], load, { noCache: true });
  if (query.data && !stored) {
    setStored(query.data);
    setContent(query.data);
  }

  const { taxes, error: taxesError } = useSalesTaxes(module);
  const [hasDefaultTax, setHasDefaultTax] = useState(false);
  if (isNew && taxes.defaultId !== null && !hasDefaultTax) {
    setHasDefaultTax(true);
    setContent((current) => ({
      ...current,
      lines: current.lines.map((line) => applyDefaultSalesTax(line, taxes.active, taxes.defaultId)),
    }));
  }

  const prefill = useCrmPrefill(isNew && module === "ventes");
  const [isPrefilled, setPrefilled] = useState(false);
  if (prefill && !isPrefilled) {
    setPrefilled(true);
    setContent((current) => ({
      ...current,
      partnerId: current.partnerId ?? prefill.partnerId,
      notes: current.notes.trim() ? current.notes : prefill.notes,
    }));
  }

  return {
    content,
    setContent,
    stored,
    taxes,
    currency: stored?.currency ?? workspaceCurrency,
    /** False while the document asked for isn’t there: typing would create another one. */
    isOpen: isNew || stored !== undefined,
    isLoading: query.isLoading,
    loadError: toOpen === "invalid" ? kind.texts.invalidId : (query.error ?? taxesError)?.message,
  };
};
