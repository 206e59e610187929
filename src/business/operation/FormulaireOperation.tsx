import { type KeyboardEvent, type ReactNode, type SubmitEvent, useId } from "react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { type Fields, useFields } from "@/ui/form/texts/useFields";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { OperationPanel } from "./OperationPanel";
import { type OperationTab, OperationTabs } from "./OperationTabs";

type FormulaireOperationProps = {
  fields?: Fields<HTMLFormElement>;
  /** The caller's module, which selects the default texts. */
  adapter: { moduleId: ModuleKey };
  title: string;
  description: string;
  /** The kind of document: "Écriture comptable". */
  documentLabel: string;
  /** What to do with it, in a sentence under its label. */
  documentDescription?: string;
  /** Shown in the page header. A submit button among them submits the form. */
  actions: ReactNode;
  status?: ReactNode;
  /** The document's head fields; they are laid out in a grid. */
  header: ReactNode;
  lineTabLabel?: string;
  linesHeader: ReactNode;
  lines: ReactNode;
  /** Under the lines: the totals. */
  footer?: ReactNode;
  accounting?: ReactNode;
  accountingEditable?: boolean;
  otherInformation?: ReactNode;
  additionalTabs?: readonly OperationTab[];
  /** Stands in for `otherInformation`. */
  aside?: ReactNode;
  loading: boolean;
  /** Nobody can type meanwhile. */
  isSending?: boolean;
  error: string | null;
  /** A link that helps with the error. */
  errorAction?: ReactNode;
  /** False where submitting is a step to take on purpose: Enter after a date must not issue an invoice. */
  submitsOnEnter?: boolean;
  /** Called once the browser has found the fields valid; the default action is prevented already. */
  onSubmit: (event: SubmitEvent<HTMLFormElement>) => void;
};

const lineTabLabels: Partial<Record<ModuleKey, string>> = {
  comptabilite: "Lignes d’écriture",
  ventes: "Lignes de vente",
  facturation: "Lignes de facture",
};

/** The frame of a form made of a head and lines: a quote, an invoice, an accounting entry. */
export const FormulaireOperation = (props: FormulaireOperationProps) => {
  const { title, description, documentLabel, documentDescription, actions, status, header, loading, error } = props;
  const formId = useId();
  const ownFields = useFields();
  const { element, texts } = props.fields ?? ownFields;

  const submit = (event: SubmitEvent<HTMLFormElement>) => {
    // React events cross portals: this may be the form of a dialog that a field opened.
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    props.onSubmit(event);
  };

  // The form holds the page header too, so that the actions belong to it.
  return (
    <form
      ref={element}
      id={formId}
      onSubmit={submit}
      onKeyDown={props.submitsOnEnter === false ? ignoreEnter : undefined}
    >
      <FieldTextsProvider texts={texts}>
        <PageHeader titre={title} infos={description} action={actions}>
          {/* Sticky: the line that was refused may be far down the page. Inside the fieldset it would push away what is typed. */}
          <InlineAlert
            error={error}
            className="sticky top-2 z-1 mb-4 max-h-[30dvh] overflow-y-auto whitespace-pre-line"
          >
            {props.errorAction}
          </InlineAlert>
          <fieldset disabled={props.isSending} className="@container flex min-w-0 flex-col gap-4 **:scroll-mt-10">
            {loading && <LoadingBubble label={`Chargement de ${documentLabel.toLocaleLowerCase("fr")}`} />}
            <section className="card flex flex-col gap-4">
              <header className="flex flex-wrap items-start justify-between gap-x-4 gap-y-2 empty:hidden">
                {documentDescription && (
                  <div>
                    <h2 className="font-semibold">{documentLabel}</h2>
                    <p className="text-muted text-sm/4.5">{documentDescription}</p>
                  </div>
                )}
                {status}
              </header>
              <div className="grid @3xl:grid-cols-3 @lg:grid-cols-2 grid-cols-1 gap-x-4 gap-y-3">{header}</div>
            </section>
            <OperationTabs formId={formId} tabs={listTabs(props)} />
          </fieldset>
        </PageHeader>
      </FieldTextsProvider>
    </form>
  );
};

/** The fields of a dialog, whose events pass here too, keep their Enter. */
const ignoreEnter = (event: KeyboardEvent) => {
  const { key, target, currentTarget } = event;
  if (key === "Enter" && target instanceof HTMLInputElement && target.form === currentTarget) event.preventDefault();
};

const listTabs = (props: FormulaireOperationProps): OperationTab[] => {
  const { adapter, documentLabel, accounting, additionalTabs = [] } = props;
  const isEntry = adapter.moduleId === "comptabilite";

  const linesTab = {
    id: "lines",
    label:
      props.lineTabLabel ?? lineTabLabels[adapter.moduleId] ?? `Lignes de ${documentLabel.toLocaleLowerCase("fr")}`,
    content: (
      <>
        <div className="flex flex-wrap items-center justify-between gap-2 empty:hidden">{props.linesHeader}</div>
        {props.lines}
        {props.footer && <div>{props.footer}</div>}
      </>
    ),
  };
  const accountingTab = {
    id: "accounting",
    label: (
      <>
        Écriture comptable{" "}
        {(props.accountingEditable ?? isEntry) && (
          // In a narrow pane, the tabs would take one more row.
          <span className="@max-xl:sr-only">
            <StatusBadge tone="accent">Modifiable</StatusBadge>
          </span>
        )}
      </>
    ),
    content: accounting ?? (
      <OperationPanel
        title="Écriture comptable"
        description="Les paramètres de l’écriture sont affichés dans l’en-tête commun et les mouvements sont saisis dans l’onglet des lignes."
      />
    ),
  };
  const otherTab = {
    id: "other-information",
    label: "Autres informations",
    content: props.otherInformation ?? props.aside ?? (
      <OperationPanel
        title="Autres informations"
        description="Aucune information complémentaire pour cette opération."
      />
    ),
  };
  return [linesTab, ...(accounting || isEntry ? [accountingTab] : []), otherTab, ...additionalTabs];
};
