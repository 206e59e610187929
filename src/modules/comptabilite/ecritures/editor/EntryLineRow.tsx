import { ChevronDown, Copy, Trash2 } from "lucide-react";
import { type MouseEvent, memo, type PropsWithChildren, useId, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { ArticleCombobox } from "@/business/pickers/ArticleCombobox";
import { TaxSelect } from "@/business/pickers/TaxSelect";
import { useTypedAhead } from "@/business/pickers/useTypedAhead";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { DateInput } from "@/ui/inputs/DateInput";
import { Input } from "@/ui/inputs/Input";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { CurrencyField } from "@/ui/money/CurrencyField";
import type { JournalCategory } from "../../records/journal";
import type { DraftLine as Line } from "../model/entryDraft";
import {
  allocateAnalyticDimension,
  applyArticleToLine,
  setLineAccount,
  setLineCredit,
  setLineDebit,
} from "../model/entryEdits";
import { withLine, withLineCopy, withoutLine } from "../model/entrySheet";
import { AnalyticSelect } from "./AnalyticSelect";
import type { LineChoices } from "./useEditorLists";
import type { EditSheet } from "./useEntrySheet";

/** What every row gets. None of it changes while a line is typed. */
export type LineContext = {
  choices: LineChoices;
  category: JournalCategory | null;
  edit: EditSheet;
  onError: (message: string) => void;
};

type EntryLineRowProps = LineContext & {
  line: Line;
  number: number;
  isAccountMissing: boolean;
  taxHint: string | undefined;
  /** The enclosing fieldset locks the fields; the row then shows its texts and amounts as a record does. */
  isEditable: boolean;
};

/** Focuses a row’s account, its one required field. */
export const focusLine = (row: Element | null | undefined) =>
  row?.querySelector<HTMLElement>("[data-account] button")?.focus();

/** Memoized, so that a key renders its own line only. The fields wrap: two rows on a desk, a card on a phone. */
export const EntryLineRow = memo((props: EntryLineRowProps) => {
  const { line, number, isAccountMissing, taxHint, isEditable, choices, category, edit, onError } = props;
  const { uid } = line;
  const { accounts, accountOptions, analyticValues, dimensions, taxes } = choices;
  const [isConversionOpen, setConversionOpen] = useState(line.amountCurrency !== null || line.exchangeRate !== null);
  const isForeign = line.documentCurrency !== line.baseCurrency;
  const conversionNoteId = useId();
  const { hasModule } = useEntitlements();
  const account = accounts?.find(({ accountId }) => accountId === line.accountId);
  const isCustomerPayment = isEditable && account?.accountNature === "asset_receivable" && line.credit > 0;

  const editLine = (change: (line: Line) => Line) => edit((sheet) => withLine(sheet, uid, change));
  const change = (fields: Partial<Line>) => editLine((current) => ({ ...current, ...fields }));
  const typedAhead = useTypedAhead<Line>();

  const chooseAccount = (id: string) =>
    edit((sheet) =>
      withLine(sheet, uid, (current) => setLineAccount(current, Number(id), sheet.draft.partnerId, accounts)),
    );

  const remove = ({ currentTarget }: MouseEvent) => {
    const row = currentTarget.closest("[data-entry-line]");
    const neighbour = row?.nextElementSibling ?? row?.previousElementSibling;
    flushSync(() => edit((sheet) => withoutLine(sheet, uid)));
    if (!row?.isConnected) focusLine(neighbour);
  };

  /** The line as it was when its empty debit or credit was entered: until an amount stands there, the other one counts. */
  const lineBefore = useRef<Line | null>(null);
  const amountInput = (label: string, amount: number, setAmount: typeof setLineDebit) => (
    <CurrencyField
      mode="label"
      // Under a foreign document, it would be taken for an amount in that currency.
      label={isForeign ? `${label} (${line.baseCurrency})` : label}
      placeholder="0"
      currency={line.baseCurrency}
      keepsCents
      disabled={!isEditable}
      className="text-right font-semibold tabular-nums placeholder:font-normal"
      value={amount || null}
      onFocus={({ target }) => {
        target.select();
        lineBefore.current = amount === 0 ? line : null;
      }}
      onChange={(typed) =>
        editLine((current) =>
          typed || !lineBefore.current ? setAmount(current, typed ?? 0, analyticValues) : lineBefore.current,
        )
      }
    />
  );

  return (
    <fieldset
      data-entry-line
      aria-label={`Ligne ${number}`}
      className="flex min-w-0 @4xl:flex-row flex-col gap-x-3 gap-y-1 p-3 [contain-intrinsic-height:auto_11rem] [content-visibility:auto]"
    >
      <p aria-hidden className="@4xl:w-6 shrink-0 @4xl:pt-8 @4xl:text-center font-semibold tabular-nums">
        <span className="@4xl:hidden">Ligne </span>
        {number}
      </p>
      <div className="flex min-w-0 flex-1 flex-wrap items-start gap-2">
        <Captioned caption="Produit/service" className="grow basis-44">
          <div {...typedAhead.around}>
            <ArticleCombobox
              consumerModule="comptabilite"
              value={line.productId}
              onChange={(article, isBack) => {
                const typed = typedAhead.take();
                if (article && isBack) change({ productId: article.id });
                else editLine((current) => ({ ...applyArticleToLine(current, article, category), ...typed }));
              }}
              onError={onError}
            />
          </div>
        </Captioned>
        <div data-account className="min-w-0 grow-2 basis-56">
          <Select
            mode="label"
            label="Compte"
            status={isAccountMissing ? "invalid" : ""}
            value={line.accountId}
            options={accountOptions}
            onChange={chooseAccount}
          />
        </div>
        <div className="min-w-0 grow-2 @lg:basis-40 basis-full">
          {isEditable ? (
            <Input
              mode="label"
              label="Libellé"
              value={line.label}
              onChange={({ target }) => {
                typedAhead.note({ label: target.value });
                change({ label: target.value });
              }}
            />
          ) : (
            <TextArea
              mode="label"
              label="Libellé"
              value={line.label}
              onChange={() => {}}
              className="field-sizing-content resize-none"
            />
          )}
        </div>
        {dimensions.map((dimension) => (
          <div key={dimension.dimensionId} className="min-w-0 grow basis-32">
            <AnalyticSelect
              dimension={dimension}
              values={analyticValues ?? []}
              allocations={line.analyticAllocations}
              onChange={(ids) =>
                editLine((current) => allocateAnalyticDimension(current, dimension.dimensionId, ids, analyticValues))
              }
            />
          </div>
        ))}
        {taxes && (
          <Captioned caption="Taxe" className="grow basis-44">
            <TaxSelect
              taxes={taxes.filter(({ active, taxId }) => active || taxId === line.taxId)}
              value={line.taxId}
              onChange={(taxId) => change({ taxId })}
            />
          </Captioned>
        )}
        <div className="flex min-w-0 basis-full flex-wrap items-end gap-2">
          <div className="min-w-0 @lg:basis-37 basis-full">
            <DateInput
              label="Échéance"
              value={line.dueDate}
              onChange={(dueDate) => change({ dueDate: dueDate || null })}
            />
          </div>
          <div className="flex min-w-0 grow-3 @lg:basis-60 basis-full gap-2">
            {amountInput("Débit", line.debit, setLineDebit)}
            {amountInput("Crédit", line.credit, setLineCredit)}
          </div>
          {!isForeign && (
            <BoutonIcon
              icon={ChevronDown}
              aria-expanded={isConversionOpen}
              className="btn-discret @4xl:hidden aria-expanded:*:first:rotate-180"
              onClick={() => setConversionOpen(!isConversionOpen)}
            >
              Devise et taux
            </BoutonIcon>
          )}
          <div
            // The field that refuses its text must be in sight.
            onInvalid={() => setConversionOpen(true)}
            className={`grid min-w-0 grow @4xl:basis-116 basis-full @2xl:grid-cols-[8fr_6fr_8.5fr_6fr] grid-cols-2 gap-2 ${isForeign || isConversionOpen ? "" : "@max-4xl:hidden"}`}
          >
            <ConversionFields line={line} isForeign={isForeign} noteId={conversionNoteId} onChange={change} />
          </div>
          <div className="ml-auto flex">
            <BoutonIcon
              icon={Copy}
              aria-label="Dupliquer la ligne"
              onClick={() => edit((sheet) => withLineCopy(sheet, uid))}
            />
            <BoutonIcon icon={Trash2} danger aria-label="Supprimer la ligne" onClick={remove} />
          </div>
        </div>
        {isForeign && (
          <p id={conversionNoteId} className="basis-full @4xl:text-right text-muted text-sm">
            Pour une ligne en {line.baseCurrency}, laissez vides « Montant devise » et « Taux ».
          </p>
        )}
        <p role="status" className="basis-full text-sm text-warning empty:-mt-2">
          {taxHint}
          {isCustomerPayment &&
            hasModule("facturation") &&
            "Si ce paiement règle une facture, saisissez-le plutôt dans Facturation, avec « Encaisser »."}
        </p>
      </div>
    </fieldset>
  );
});

/** For a control that has its accessible name but no visible one. */
const Captioned = ({ caption, className, children }: PropsWithChildren<{ caption: string; className: string }>) => (
  <div className={`min-w-0 ${className}`}>
    <p aria-hidden className="mb-1 text-muted text-sm">
      {caption}
    </p>
    {children}
  </div>
);

type ConversionFieldsProps = {
  line: Line;
  isForeign: boolean;
  noteId: string;
  onChange: (fields: Partial<Line>) => void;
};

const ConversionFields = ({ line, isForeign, noteId, onChange }: ConversionFieldsProps) => (
  <>
    <NumberInput
      // Of any currency, also one that the formatter of amounts doesn't know.
      label="Montant devise"
      decimals={2}
      placeholder="0"
      aria-describedby={noteId}
      value={line.amountCurrency}
      onChange={(amountCurrency) => onChange({ amountCurrency })}
    />
    <NumberInput
      label="Taux"
      decimals={6}
      aria-describedby={noteId}
      value={line.exchangeRate}
      onChange={(exchangeRate) => onChange({ exchangeRate })}
    />
    <DateInput
      label="Date du taux"
      disabled={!isForeign}
      value={line.exchangeRateDate}
      onChange={(date) => onChange({ exchangeRateDate: date || null })}
    />
    <Input
      mode="label"
      label="Source du taux"
      maxLength={120}
      disabled={!isForeign}
      value={line.exchangeRateSource}
      onChange={({ target }) => onChange({ exchangeRateSource: target.value })}
    />
  </>
);
