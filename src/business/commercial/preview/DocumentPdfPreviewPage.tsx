import { Download, ImagePlus, Pencil } from "lucide-react";
import { type ChangeEvent, type RefObject, useLayoutEffect, useMemo, useRef, useState } from "react";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { useReturnHref } from "@/core/navigation/useReturnHref";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { pageWidthMm } from "@/documents/records/pdfContract";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { nameDocument } from "@/ui/form/autosave/createWorkingCopy";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ModalEditionPhoto } from "@/ui/photoEditor/ModalEditionPhoto";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { ModulePageLink } from "@/workspace/widgets/ModulePageLink";
import { editHref, previewHref } from "../documentHref";
import { KeptDocumentTexts } from "../form/KeptDocumentTexts";
import { storedToForm } from "../lines/storedToForm";
import { isInvoice, type StoredDocument } from "../readDocument";
import type { SalesDocument } from "../records/salesDocument";
import { type CommercialModule, commercialStatusWords, isDocumentEditable } from "../records/workflow";
import { useDocumentStep } from "../steps/useDocumentStep";
import { buildCommercialDocumentDefinition, type Sender } from "./buildCommercialDocumentDefinition";
import {
  documentTitle,
  invoiceLoadFailure,
  type LoadedPreview,
  loadCommercialDocumentPreview,
  type PreviewSource,
} from "./commercialDocumentPreview";
import { NextSteps } from "./NextSteps";
import { useInvoiceLogo } from "./useInvoiceLogo";
import { useSender } from "./useSender";

const sources = {
  invoice: {
    module: "facturation",
    documents: "invoices",
    label: "Facture",
    failure: invoiceLoadFailure,
    editLabel: "Modifier le brouillon",
    editPermission: "facturation.create",
  },
  salesOrder: {
    module: "ventes",
    documents: "orders",
    label: "Document de vente",
    failure: "Chargement du document de vente impossible",
    editLabel: "Modifier le document",
    editPermission: "ventes.update",
  },
} as const;

/** A quote, an order or an invoice on A4 pages, with its logo and its PDF. `id` is the address’s text. */
export const DocumentPdfPreviewPage = ({ id, source }: { id: string; source: PreviewSource }) => {
  const { module, label, failure } = sources[source];
  const returnHref = useReturnHref() ?? `/${module}`;
  // Never from the cache: the draft that was looked at before it was issued could still be printed.
  const query = useEspaceQuery([module, "apercu", id], () => loadCommercialDocumentPreview(source, id), {
    noCache: true,
  });
  const { sender, isLoading } = useSender();

  return (
    <PageHeader
      titre={`Aperçu ${(query.data?.preview.label ?? label).toLowerCase()}`}
      recordName={query.data && documentTitle(query.data.preview)}
      infos="Vérifiez la présentation de votre document au format A4 avant de le télécharger en PDF."
      action={
        <WorkspaceLink href={returnHref} className="btn-blanc">
          Retour
        </WorkspaceLink>
      }
    >
      <QueryView
        query={{ ...query, isLoading: query.isLoading || isLoading }}
        loading="Chargement du document"
        skeleton={pageSkeleton}
        failure={failure}
      >
        {(loaded) => <PrintableDocument {...loaded} source={source} sender={sender} />}
      </QueryView>
    </PageHeader>
  );
};

const pageSkeleton = (
  <div className="mx-auto mt-23.5 aspect-[210/297] max-w-[210mm] bg-surface motion-safe:animate-pulse" />
);

type PrintableDocumentProps = LoadedPreview & { source: PreviewSource; sender: Sender | undefined };

const PrintableDocument = ({ document, preview, lines, source, sender }: PrintableDocumentProps) => {
  const { module, documents, editLabel, editPermission } = sources[source];
  const may = useMay();
  const returnHere = useReturnHere();
  const root = useRef<HTMLDivElement>(null);
  const zoom = useFittingZoom(root);
  const { logo, save: saveLogo, remove: removeLogo } = useInvoiceLogo();
  const definition = useMemo(
    () => buildCommercialDocumentDefinition(preview, lines, logo, sender),
    [preview, lines, logo, sender],
  );

  const download = useDocumentStep(
    module,
    async ({ updatedAt }: StoredDocument) => {
      const { requestCommercialDocumentPdf } = await import("./requestCommercialDocumentPdf");
      const title = documentTitle(preview);
      await requestCommercialDocumentPdf({
        root: root.current,
        title,
        fileName: `${preview.label}-${title}.pdf`,
        requestPath: `/api/${module}/${documents}/${preview.documentId}/pdf/request`,
        downloadPath: `/api/${module}/pdf`,
        updatedAt,
      });
    },
    // A function, so that a lost answer doesn’t read as a write that may have been saved.
    { inlineError: true, failure: (error) => getErrorMessage(error, "Téléchargement PDF impossible") },
  );

  const owner = useDocumentOwner();
  const isClosed = !isDocumentEditable(module, document.status);
  return (
    <div className="mx-auto flex max-w-[210mm] flex-col gap-4">
      <InlineAlert error={download.error} />
      {isClosed && (
        <KeptDocumentTexts
          {...{ module, currency: document.currency, isClosed }}
          names={[nameDocument({ kind: module, owner, id: document.id })]}
          content={storedToForm(document)}
        />
      )}
      <div className="flex flex-wrap gap-2">
        {may(editPermission) && !isClosed && (
          <WorkspaceLink href={editHref(module, preview.documentId, returnHere)} className="btn-blanc">
            <Pencil size={20} strokeWidth={1.75} aria-hidden />
            {editLabel}
          </WorkspaceLink>
        )}
        <LogoButton onPicked={saveLogo} />
        {logo && (
          <Button look="quiet" onClick={removeLogo}>
            Retirer le logo
          </Button>
        )}
        <NextSteps module={module} document={document} />
        <Button
          // An invoice counts, and can be paid, once it is issued.
          look={isInvoice(document) && document.status === "draft" ? undefined : "main"}
          icon={Download}
          busy={download.isPending}
          className="max-sm:grow sm:ml-auto"
          onClick={() => download.run(document)}
        >
          {download.isPending ? "Génération..." : "Télécharger PDF"}
        </Button>
      </div>
      <DocumentSummary module={module} document={document} />
      <div ref={root}>
        <DocumentPreview definition={definition} zoom={zoom} />
      </div>
    </div>
  );
};

/** What matters most of the document: on a phone, the sheet’s own text is too small to read. */
const DocumentSummary = ({ module, document }: { module: CommercialModule; document: StoredDocument }) => {
  const amount = (value: number) => formatAccountingAmount(value, document.currency);
  return (
    <p className="wrap-anywhere flex flex-wrap items-center gap-x-4 gap-y-1">
      {document.partnerName && <span>{document.partnerName}</span>}
      <StatusWord words={commercialStatusWords[module]} value={document.status} />
      <span>Total {amount(document.total)}</span>
      {isInvoice(document) && document.remainingAmount > 0 && <span>Reste {amount(document.remainingAmount)}</span>}
      {isInvoice(document) && document.status === "cancelled" && (
        <span>Pour la corriger, remettez-la en brouillon.</span>
      )}
      {!isInvoice(document) && document.invoice && <OrderInvoice {...document.invoice} />}
    </p>
  );
};

/** An invoiced order can’t be invoiced again: the way on leads through the invoice that it has. */
const OrderInvoice = ({ id, isCancelled }: NonNullable<SalesDocument["invoice"]>) => {
  const may = useMay();
  if (!isCancelled) return <ModulePageLink href={previewHref("facturation", id)}>Ouvrir la facture</ModulePageLink>;
  return (
    <span>
      Facture annulée.{" "}
      {may("facturation.update") ? (
        <>
          <ModulePageLink href={previewHref("facturation", id)}>
            Pour la corriger, remettez-la en brouillon.
          </ModulePageLink>{" "}
          Si des produits livrés reviennent, enregistrez leur réception.
        </>
      ) : (
        askManager
      )}
    </span>
  );
};

const LogoButton = ({ onPicked }: { onPicked: (logo: Blob) => Promise<void> }) => {
  const picker = useRef<HTMLInputElement>(null);
  const [file, setFile] = useState<File | null>(null);

  const pick = ({ target }: ChangeEvent<HTMLInputElement>) => {
    setFile(target.files?.[0] ?? null);
    // Picking the same file again is a change too.
    target.value = "";
  };
  const confirm = async (logo: Blob) => {
    await onPicked(logo);
    setFile(null);
  };

  return (
    <>
      <Button icon={ImagePlus} onClick={() => picker.current?.click()}>
        Logo
      </Button>
      <input ref={picker} type="file" accept="image/*" hidden onChange={pick} />
      {file && (
        <ModalEditionPhoto
          file={file}
          title="Modifier le logo"
          ratio={3}
          shape="rectangle"
          outputWidth={900}
          outputHeight={300}
          outputType="image/png"
          backgroundColor={null}
          onCancel={() => setFile(null)}
          onConfirm={confirm}
        />
      )}
    </>
  );
};

const pageWidthPx = (pageWidthMm * 96) / 25.4;

/** The scale at which an A4 page fits the element’s width, at most 1. */
const useFittingZoom = (element: RefObject<HTMLElement | null>) => {
  const [zoom, setZoom] = useState(1);
  useLayoutEffect(() => {
    const frame = element.current;
    if (!frame) return;
    // A hidden pane has no width.
    const fit = () => setZoom(Math.min(1, frame.clientWidth / pageWidthPx) || 1);
    fit();
    const observer = new ResizeObserver(fit);
    observer.observe(frame);
    return () => observer.disconnect();
  }, [element]);
  return zoom;
};
