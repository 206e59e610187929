import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { isSameValue } from "@/ui/form/mergeChanges";
import { formatDate } from "@/ui/format";
import { type DocumentContent, toDraft } from "../lines/drafts";
import type { DocumentForm } from "./useDocumentForm";

/** Keeps legible what was being typed when somebody else closed the document. */
export const UnsavedText = ({ form: { closing, unsaved, content, currency } }: { form: DocumentForm }) =>
  closing &&
  unsaved && (
    <section className="col-span-full rounded-control bg-danger-soft p-3 text-danger">
      <h3 className="font-semibold">Ce qui n’a pas été enregistré</h3>
      <ul className="mt-1 list-disc pl-5">
        {listUnsaved(unsaved, toDraft(content), currency).map((text) => (
          <li key={text} className="wrap-anywhere whitespace-pre-wrap">
            {text}
          </li>
        ))}
      </ul>
    </section>
  );

const listUnsaved = (unsaved: DocumentContent, stored: DocumentContent, currency: string) => {
  const { partnerId, documentDate, validUntil, notes, lines } = unsaved;
  const storedLines = new Map(stored.lines.map((line) => [line.uid, line]));
  const changed = lines.filter((line) => !isSameValue(line, storedLines.get(line.uid)));
  const removed = stored.lines.filter(({ uid }) => !lines.some((line) => line.uid === uid));
  return [
    partnerId !== stored.partnerId && "Le choix d’un autre tiers",
    documentDate !== stored.documentDate && `Date : ${formatDate(documentDate)}`,
    validUntil !== stored.validUntil && `Échéance : ${validUntil ? formatDate(validUntil) : "aucune"}`,
    notes !== stored.notes && `Notes : ${notes || "aucune"}`,
    ...changed.map(
      ({ description, quantity, unitPrice }) =>
        `Ligne : ${quantity} × ${description} à ${formatAccountingAmount(unitPrice, currency)}`,
    ),
    ...removed.map(({ description }) => `Ligne retirée : ${description}`),
  ].filter((text) => text !== false);
};
