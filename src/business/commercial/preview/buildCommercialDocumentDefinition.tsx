import type { ReactNode } from "react";
import type { Espace } from "@/core/records/espace";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import type { DocumentAtom, DocumentDefinition } from "@/documents/atoms/documentDefinition";
import { formatDate } from "@/ui/format";
import { withoutDealNote } from "../records/dealNote";
import {
  type CommercialDocumentPreview,
  type CommercialDocumentPreviewLine,
  documentTitle,
} from "./commercialDocumentPreview";
import "./commercialDocument.css";

type PreviewProps = { preview: CommercialDocumentPreview };
/** The workspace that sells. */
export type Sender = Pick<Espace, "nom" | "adresse" | "telephone"> & { ville: string | null };

/** A quote, an order or an invoice, ready for the A4 paginator. */
export const buildCommercialDocumentDefinition = (
  preview: CommercialDocumentPreview,
  lines: CommercialDocumentPreviewLine[],
  logo: string | null,
  sender: Sender | undefined,
): DocumentDefinition => ({
  key: `commercial-document:${preview.documentId}`,
  columns: [
    [
      block("LunevoHeader", <Header preview={preview} logo={logo} sender={sender} />),
      block("parties", <Parties preview={preview} />),
      { ...block("line-header", <LineHeader />, "lines"), kind: "title" },
      ...lines.map((line) => ({
        ...block(`line-${line.lineId}`, <Line line={line} currency={preview.currency} />, "lines"),
        fragmentation: fragmentationOf(line.description),
      })),
      ...closingAtoms(preview),
    ],
  ],
  margins: { top: 18, right: 18, bottom: 18, left: 18 },
  appearanceStyle: { color: "#111827", fontFamily: "Arimo", fontSynthesis: "none" },
  pageStyle: {},
  containerClass: null,
  columnClasses: ["invoice-preview-column"],
  sectionClass: () => "invoice-preview-section",
  pageClass: () => "invoice-preview-a4",
  renderBackground: () => null,
  renderColumnHeader: (pageIndex) => (pageIndex > 0 ? <LineHeader /> : null),
  columnStyle: () => null,
  isSectionTitle: ({ kind }) => kind === "title",
});

const block = (key: string, element: ReactNode, section = key): DocumentAtom => ({
  key,
  section,
  fragmentation: "none",
  element,
});

/** A long text could outgrow the page, so it may be cut. */
const fragmentationOf = (text: string): DocumentAtom["fragmentation"] =>
  text.length > 1000 || text.split("\n").length > 15 ? "lines" : "none";

/** Notes stand beside the totals, but for long ones, which follow. */
const closingAtoms = (preview: CommercialDocumentPreview): DocumentAtom[] => {
  const text = withoutDealNote(preview.notes ?? "") || "-";
  const isLong = fragmentationOf(text) === "lines";
  const notes = (
    <div className="invoice-preview-notes">
      <p className="invoice-preview-caption">Notes</p>
      <p>{text}</p>
    </div>
  );
  const bottom = block(
    "bottom",
    <div className="invoice-preview-bottom">
      {!isLong && notes}
      <Totals preview={preview} />
    </div>,
  );
  return isLong ? [bottom, { ...block("notes", notes, "bottom"), fragmentation: "lines" }] : [bottom];
};

/** Nobody should pay by a draft or a cancelled document. */
const statusClasses: Partial<Record<string, string>> = {
  draft: "invoice-preview-stamp",
  cancelled: "invoice-preview-stamp invoice-preview-cancelled",
};

const Header = ({ preview, logo, sender }: PreviewProps & { logo: string | null; sender: Sender | undefined }) => (
  <div className="invoice-preview-header">
    <div className="invoice-preview-sender">
      {logo && <img className="invoice-preview-logo" src={logo} alt="Logo" />}
      <p className="invoice-preview-name">{sender?.nom}</p>
      <p>{sender?.adresse}</p>
      <p>{sender?.ville}</p>
      <p>{sender?.telephone}</p>
    </div>
    <div className="invoice-preview-heading">
      <p className="invoice-preview-label">{preview.label}</p>
      <p className="invoice-preview-name">{documentTitle(preview)}</p>
      <p className={statusClasses[preview.status] ?? "invoice-preview-status"}>{preview.statusLabel}</p>
    </div>
  </div>
);

const Parties = ({ preview }: PreviewProps) => (
  <div className="invoice-preview-parties">
    <div>
      <p className="invoice-preview-caption">Client</p>
      <p className="invoice-preview-name">{preview.partnerName ?? "Client non renseigné"}</p>
      <p>{preview.partnerCompany}</p>
      <p>{preview.partnerEmail}</p>
      <p>{preview.partnerPhone}</p>
    </div>
    <div>
      <p className="invoice-preview-caption">Dates</p>
      {preview.dates.map(([label, date]) => (
        <p key={label}>{`${label} : ${date ? formatDate(date.slice(0, 10)) : "-"}`}</p>
      ))}
    </div>
  </div>
);

const LineHeader = () => (
  <div className="invoice-preview-line invoice-preview-line-header">
    <p>Description</p>
    <p>Qté</p>
    <p>PU</p>
    <p>Total TTC</p>
  </div>
);

/** All decimals, so that the customer can check the line. */
const quantityFormat = new Intl.NumberFormat("fr-FR", { maximumFractionDigits: 20 });

const Line = ({ line, currency }: { line: CommercialDocumentPreviewLine; currency: string }) => (
  <div className="invoice-preview-line">
    <p>
      {line.description}
      {line.discountRate > 0 && `\nRemise ${quantityFormat.format(line.discountRate)} %`}
    </p>
    <p>{quantityFormat.format(line.quantity)}</p>
    <p>{formatAccountingAmount(line.unitPrice, currency)}</p>
    <p>{formatAccountingAmount(line.total, currency)}</p>
  </div>
);

const Totals = ({ preview: { subtotal, discountTotal, taxTotal, total, currency } }: PreviewProps) => (
  <div className="invoice-preview-totals">
    {[
      ["Sous-total", formatAccountingAmount(subtotal, currency)],
      ["Remise", `- ${formatAccountingAmount(discountTotal, currency)}`],
      ["Taxes", formatAccountingAmount(taxTotal, currency)],
      ["Total", formatAccountingAmount(total, currency)],
    ].map(([label, amount]) => (
      <div key={label}>
        <p>{label}</p>
        <p>{amount}</p>
      </div>
    ))}
  </div>
);
