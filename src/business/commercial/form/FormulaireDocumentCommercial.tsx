import { Ban, Check, CircleCheck, Clock, FilePen, Send, Undo2 } from "lucide-react";
import { useEffect, useEffectEvent, useId } from "react";
import { isSafeInternalPath } from "@/core/navigation/appPaths";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { askManager } from "@/core/values/askManager";
import { toneOf } from "@/core/values/words";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { DateInput } from "@/ui/inputs/DateInput";
import { TextArea } from "@/ui/inputs/TextArea";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FormulaireOperation } from "../../operation/FormulaireOperation";
import { type DocumentToOpen, useNewDocumentAddress } from "../../operation/useNewDocumentAddress";
import { PartnerCombobox } from "../../pickers/PartnerCombobox";
import { isChangedSinceSent } from "../audit/auditTexts";
import { CommercialDocumentAuditPanel } from "../audit/CommercialDocumentAuditPanel";
import { useDocumentAudit } from "../audit/useDocumentAudit";
import { previewHref } from "../documentHref";
import { withoutDealNote } from "../records/dealNote";
import { computeDocumentTotals } from "../records/totals";
import {
  type CommercialModule,
  canConfirmDocument,
  canSendDocument,
  commercialStatusLabel,
  commercialStatusTone,
  commercialStatusWords,
  isDocumentEditable,
} from "../records/workflow";
import { reversalsOf } from "../steps/reversals";
import { DocumentLines } from "./DocumentLines";
import { customerTypes, documentKinds } from "./documentKinds";
import { KeptDocumentTexts } from "./KeptDocumentTexts";
import { LinesHeader, useColumnPreferences } from "./LinesHeader";
import { ReceptionLink } from "./ReceptionLink";
import { type DocumentForm, useDocumentForm } from "./useDocumentForm";

type FormulaireDocumentCommercialProps = { moduleSource: CommercialModule; documentId?: number; returnPath?: string };

/** The screen on which a quote or an invoice is written. It saves itself. */
export const FormulaireDocumentCommercial = ({
  moduleSource,
  documentId,
  returnPath,
}: FormulaireDocumentCommercialProps) => {
  const parameters = useWorkspaceSearchParams();
  const { idParameter } = documentKinds[moduleSource];
  const idText = parameters.get(idParameter);
  const addressed = documentId ?? (idText ? (parseId(idText) ?? "invalid") : "new");
  const pathname = useWorkspacePathname();
  const addressOf = (id: number) => {
    const query = new URLSearchParams(parameters);
    query.set(idParameter, String(id));
    return `${pathname}?${query}`;
  };
  const { toOpen, documentKey, keepId } = useNewDocumentAddress(addressed, addressOf);
  if (!isSafeInternalPath(parameters.get("returnTo") ?? returnPath ?? `/${moduleSource}`))
    return (
      <PageHeader titre={documentKinds[moduleSource].texts.documentLabel}>
        <ErrorPage mode="banner" error={new Error("Le chemin de retour du document est invalide.")} showRetry={false} />
      </PageHeader>
    );

  return (
    <DocumentEditor key={`${moduleSource}/${documentKey}`} module={moduleSource} toOpen={toOpen} onSaved={keepId} />
  );
};

type DocumentEditorProps = { module: CommercialModule; toOpen: DocumentToOpen; onSaved: (id: number) => void };

const DocumentEditor = ({ module, toOpen, onSaved }: DocumentEditorProps) => {
  const form = useDocumentForm(module, toOpen);
  const [columns, setColumns] = useColumnPreferences(module);
  const { texts, documentId } = form;
  const reportId = useEffectEvent(onSaved);
  useEffect(() => {
    if (documentId !== null) reportId(documentId);
  }, [documentId]);

  return (
    <FormulaireOperation
      fields={form.fields}
      adapter={{ moduleId: module }}
      title={toOpen === "new" ? texts.newTitle : texts.editTitle}
      description={texts.description}
      documentLabel={texts.documentLabel}
      documentDescription={texts.documentDescription}
      actions={<WorkflowButtons form={form} />}
      status={form.isOpen && <StatusRibbon form={form} />}
      header={
        <>
          {!form.isLoading && (
            <KeptDocumentTexts
              {...{ module, autosave: form.autosave, currency: form.currency, isClosed: form.isClosed }}
              names={form.autosave.names()}
              content={form.isOpen ? form.content : null}
            />
          )}
          <HeadFields form={form} />
          <ConfirmInfo form={form} />
        </>
      }
      linesHeader={<LinesHeader form={form} columns={columns} onColumnsChange={setColumns} />}
      lines={<DocumentLines form={form} columns={columns} />}
      footer={<TotalsAndNotes form={form} />}
      otherInformation={
        documentId === null ? undefined : (
          <CommercialDocumentAuditPanel
            moduleSource={module}
            documentId={documentId}
            documentLabel={texts.documentLabel}
          />
        )
      }
      loading={form.isLoading}
      error={form.error}
      errorAction={
        form.missingProductId ? (
          <ReceptionLink productId={form.missingProductId} />
        ) : (
          form.reloadTaxes && <Button onClick={() => form.reloadTaxes?.()}>Réessayer</Button>
        )
      }
      submitsOnEnter={false}
      onSubmit={() => form.run("confirm")}
    />
  );
};

type FormProps = { form: DocumentForm };

const ConfirmButton = ({ form }: FormProps) => {
  const { module, status, texts, isBusy, isLoading, isLocked } = form;
  return (
    // The form’s own sentences say what is missing, rather than the browser’s bubbles.
    <Button
      type="submit"
      formNoValidate
      look="main"
      icon={Check}
      // On the narrowest phones, the icon would push the menu of the other actions to a row of its own.
      className="max-[375px]:[&_svg]:hidden"
      busy={isBusy}
      // Not during an automatic save, for which the action waits: who types and presses would meet a dead button.
      disabled={isLocked || !canConfirmDocument(module, status)}
    >
      {isLoading ? "Chargement..." : isBusy ? texts.confirming : texts.confirm}
    </Button>
  );
};

const WorkflowButtons = ({ form }: FormProps) => {
  const { module, status, run, isLocked } = form;
  return (
    <>
      <ConfirmButton form={form} />
      {canSendDocument(module, status) && (
        <Button icon={Send} className="max-sm:[&_svg]:hidden" disabled={isLocked} onClick={() => run("send")}>
          Envoyer
        </Button>
      )}
      <ReversalActions form={form} />
    </>
  );
};

/** Buttons where there is room; on a phone a menu, so that all the actions hold on one row. */
const ReversalActions = ({ form: { module, status, documentId, isBusy, run } }: FormProps) => {
  const may = useMay();
  const items = reversalsOf(module, status).map(({ action, label, danger }) => ({
    label,
    danger,
    disabled: isBusy || documentId === null,
    onClick: () => run(action),
  }));
  if (items.length === 0 || !may(`${module}.update`)) return null;
  // As for a cancelled document.
  const isOnlyWay = items.length === 1 && !items[0]?.danger;
  return (
    <>
      <div className={`flex flex-wrap gap-2 ${isOnlyWay ? "" : "max-sm:hidden"}`}>
        {items.map(({ label, danger, disabled, onClick }) => (
          <Button
            key={label}
            {...(danger ? { look: "quiet", className: "text-danger" } : { icon: Undo2 })}
            disabled={disabled}
            onClick={onClick}
          >
            {label}
          </Button>
        ))}
      </div>
      {!isOnlyWay && (
        <div className="flex sm:hidden">
          <MenuModal placement="bottom-right" ariaLabel="Autres actions" items={items} />
        </div>
      )}
    </>
  );
};

const statusIcons = { draft: FilePen, sent: Send, partial: Clock, confirmed: CircleCheck, cancelled: Ban };

const StatusRibbon = ({ form: { module, status, documentId } }: FormProps) => (
  <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
    <StatusBadge tone={toneOf(commercialStatusWords[module], status)} icon={statusIcons[commercialStatusTone(status)]}>
      {commercialStatusLabel(module, status)}
    </StatusBadge>
    {/* Without a button for it, people ask themselves whether they may leave. */}
    {isDocumentEditable(module, status) && <span className="text-muted text-sm">Enregistrement automatique</span>}
    {status === "quote_sent" && documentId !== null && <OutdatedCopy quoteId={documentId} />}
  </div>
);

/** Says that what the customer holds is no longer what is saved. */
const OutdatedCopy = ({ quoteId }: { quoteId: number }) => {
  // The history that was there before would still end with the changes made until the quote was sent.
  const { data: history = [], isFetchedAfterMount } = useDocumentAudit("ventes", quoteId);
  if (!isFetchedAfterMount || !isChangedSinceSent(history)) return null;
  return (
    <p role="status" className="text-sm text-warning">
      Modifié après l’envoi : remettez{" "}
      <WorkspaceLink href={previewHref("ventes", quoteId)} className="underline">
        le nouveau PDF
      </WorkspaceLink>
      .
    </p>
  );
};

const HeadFields = ({ form: { module, texts, content, edit, isLocked, isPartnerMissing } }: FormProps) => (
  <>
    <PartnerCombobox
      consumerModule={module}
      allowedTypes={customerTypes}
      createType="client"
      label={texts.partner}
      placeholder={texts.partnerPlaceholder}
      name="partnerId"
      required
      status={isPartnerMissing ? "invalid" : undefined}
      value={content.partnerId}
      disabled={isLocked}
      onChange={(partner) => edit(() => ({ partnerId: partner?.id ?? null }))}
    />
    <div className="@3xl:col-span-2 flex flex-wrap gap-3 *:min-w-0 *:flex-1 *:basis-36">
      <DateInput
        name="documentDate"
        label={texts.date}
        required
        value={content.documentDate}
        disabled={isLocked}
        onChange={(documentDate) => edit(() => ({ documentDate }))}
      />
      <DateInput
        name="validUntil"
        label={texts.deadline}
        value={content.validUntil}
        disabled={isLocked}
        onChange={(validUntil) => edit(() => ({ validUntil }))}
      />
    </div>
  </>
);

/** What confirming does, where everybody passes on the way to either of its buttons. */
const ConfirmInfo = ({ form: { module, status, texts } }: FormProps) => {
  const { hasModule } = useEntitlements();
  const mayQuote = useMay()("ventes.create");
  return (
    canConfirmDocument(module, status) &&
    (module === "ventes" || hasModule("inventaire")) && (
      <p className="col-span-full">
        {texts.confirmInfo} {!mayQuote && askManager}
      </p>
    )
  );
};

const TotalsAndNotes = ({ form }: FormProps) => {
  const { module, texts, content, edit, ratedTaxes, currency, isLocked } = form;
  const noteId = useId();
  const { subtotal, discount, tax, total } = computeDocumentTotals(content.lines, ratedTaxes);
  const rows = [
    ["Sous-total HT", formatAccountingAmount(subtotal, currency)],
    ["Remise", `- ${formatAccountingAmount(discount, currency)}`],
    ["Taxes", formatAccountingAmount(tax, currency)],
    [texts.total, formatAccountingAmount(total, currency)],
  ];
  return (
    <div className="flex flex-col gap-4">
      <dl className="card flex @2xl:w-96 flex-col gap-2 @2xl:self-end">
        {rows.map(([label, amount]) => (
          <div
            key={label}
            className="flex justify-between gap-4 border-line last:border-t last:pt-2 last:font-semibold last:text-lg"
          >
            <dt>{label}</dt>
            <dd className="wrap-anywhere text-right tabular-nums">{amount}</dd>
          </div>
        ))}
      </dl>
      <div className="flex flex-col gap-1">
        <TextArea
          mode="label"
          label={texts.notes}
          placeholder="Ex: Paiement à réception, remise commerciale, conditions particulières..."
          aria-describedby={noteId}
          value={content.notes}
          disabled={isLocked}
          onChange={(notes) => edit(() => ({ notes }))}
        />
        <p id={noteId} className="text-muted text-sm">
          Ce texte figure sur le document remis au client
          {withoutDealNote(content.notes) !== content.notes && ", sauf la ligne « Opportunité CRM »"}.
        </p>
      </div>
      {/* Repeated where the typing ends: the way back up leads through every field of every line. */}
      {canConfirmDocument(module, form.status) && (
        <div className="flex justify-end @max-2xl:*:grow">
          <ConfirmButton form={form} />
        </div>
      )}
    </div>
  );
};
