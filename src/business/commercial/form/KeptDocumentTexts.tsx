import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { Autosave } from "@/ui/form/autosave/createAutosave";
import { KeptTexts } from "@/ui/form/autosave/KeptTexts";
import type { DocumentPart } from "@/ui/form/autosave/keptParts";
import { formatDate } from "@/ui/format";
import { partnerKind } from "../../pickers/referenceKinds";
import { documentHref, editHref } from "../documentHref";
import { type DocumentContent, toDraft } from "../lines/drafts";
import type { CommercialDocumentLine } from "../lines/formLines";
import { readDocument } from "../readDocument";
import { findTax } from "../records/totals";
import type { CommercialModule } from "../records/workflow";
import { customerTypes, documentKinds } from "./documentKinds";
import { useSalesTaxes } from "./useSalesTaxes";

type KeptDocumentTextsProps = {
  module: CommercialModule;
  names: string[];
  content: DocumentContent | null;
  currency: string;
  isClosed: boolean;
  autosave?: Autosave;
};

/** What this device keeps of a quote or an invoice and isn’t in it. */
export const KeptDocumentTexts = ({ module, content, currency, ...kept }: KeptDocumentTextsProps) => (
  <KeptTexts
    {...kept}
    content={content && toDraft(content)}
    listParts={listDocumentParts(module, currency)}
    hrefOf={(id) => findHref(module, Number(id))}
  />
);

/** The document may have been confirmed since it was created. Where it can’t be read, its form says why. */
const findHref = (module: CommercialModule, id: number) =>
  readDocument(module, id).then(
    (document) => documentHref(module, document),
    () => editHref(module, id),
  );

const listDocumentParts =
  (module: CommercialModule, currency: string) =>
  ({ partnerId, documentDate, validUntil, notes, lines }: DocumentContent): DocumentPart[] => {
    const { texts } = documentKinds[module];
    return [
      partnerId !== null && {
        key: "partner",
        label: texts.partner,
        value: partnerId,
        text: <PartnerName module={module} id={partnerId} />,
      },
      { key: "date", label: texts.date, text: formatDate(documentDate) },
      validUntil !== "" && { key: "deadline", label: texts.deadline, text: formatDate(validUntil) },
      ...lines.map((line) => ({
        key: line.uid,
        label: "Ligne",
        value: { ...line, uid: "" },
        text: <LineText {...{ module, line, currency }} />,
      })),
      notes !== "" && { key: "notes", label: texts.notes, text: notes },
    ].filter((part) => part !== false);
  };

const PartnerName = ({ module, id }: { module: CommercialModule; id: number }) => {
  const kind = partnerKind(module, customerTypes);
  const { data } = useEspaceQuery([...kind.queryKey, id], () => kind.load(id));
  return data ? kind.labelOf(data) : `n° ${id}`;
};

type LineTextProps = { module: CommercialModule; line: CommercialDocumentLine; currency: string };

const LineText = ({ module, line, currency }: LineTextProps) => {
  const { quantity, description, unitPrice, discountRate, taxId } = line;
  const tax = findTax(useSalesTaxes(module).taxes.all, taxId);
  return [
    `${quantity} × ${description || "sans description"} à ${formatAccountingAmount(unitPrice, currency)}`,
    Number(discountRate) > 0 && `remise de ${discountRate} %`,
    tax && `taxe ${tax.code}`,
  ]
    .filter(Boolean)
    .join(", ");
};
