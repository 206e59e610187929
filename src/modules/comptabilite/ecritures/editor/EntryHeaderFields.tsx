import { useState } from "react";
import { CurrencyCodeInput } from "@/business/pickers/CurrencyCodeInput";
import { PartnerCombobox } from "@/business/pickers/PartnerCombobox";
import { DateInput } from "@/ui/inputs/DateInput";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { codeAndName } from "../../frame/codeAndName";
import type { AccountingJournal, JournalCategory } from "../../records/journal";
import type { EntryDraft, RequiredField } from "../model/entryDraft";
import { setDocumentCurrency, setEntryDate } from "../model/entryEdits";
import { withDraft } from "../model/entrySheet";
import { proposedPartnerType } from "../model/proposedPartnerType";
import type { LineChoices } from "./useEditorLists";
import type { EntryPartner } from "./useEntryPartner";
import type { EditSheet } from "./useEntrySheet";

type EntryHeaderFieldsProps = {
  draft: EntryDraft;
  journals: AccountingJournal[];
  category: JournalCategory | null;
  choices: LineChoices;
  partner: EntryPartner;
  missingField: RequiredField | null;
  isLocked: boolean;
  edit: EditSheet;
  onError: (message: string) => void;
};

const partnerTypes = ["client", "prospect", "fournisseur", "partenaire"] as const;

export const EntryHeaderFields = ({
  draft,
  journals,
  category,
  choices,
  partner,
  missingField,
  isLocked,
  edit,
  onError,
}: EntryHeaderFieldsProps) => {
  const change = (fields: Partial<EntryDraft>) => edit((sheet) => withDraft(sheet, { ...sheet.draft, ...fields }));
  const field = { mode: "label", disabled: isLocked } as const;
  const [typedDate, setTypedDate] = useState("");

  return (
    <>
      <Select
        {...field}
        label="Journal"
        status={missingField === "journalId" && !draft.journalId ? "invalid" : ""}
        value={draft.journalId}
        options={[
          { value: 0, label: "Sélectionner" },
          ...journals.map((journal) => ({ value: journal.journalId, label: codeAndName(journal) })),
        ]}
        onChange={(journalId) => change({ journalId: Number(journalId) })}
      />
      <div className="@lg:contents grid grid-cols-2 gap-3">
        <DateInput
          {...field}
          label="Date"
          value={draft.entryDate}
          onChange={(entryDate) => edit((sheet) => withDraft(sheet, setEntryDate(sheet.draft, entryDate, typedDate)))}
        />
        <DateInput
          {...field}
          label="Date comptable"
          labelInfo="Elle décide de l’exercice et de la période. Tant que vous ne la changez pas, elle suit la date."
          status={missingField === "accountingDate" && !draft.accountingDate ? "invalid" : ""}
          value={draft.accountingDate}
          onChange={(accountingDate) => {
            setTypedDate(accountingDate);
            change({ accountingDate });
          }}
        />
      </div>
      <Input
        {...field}
        label="Référence"
        labelInfo="Sur un paiement, indiquez celle de la facture qu’il règle."
        maxLength={120}
        value={draft.reference}
        onChange={({ target }) => change({ reference: target.value })}
      />
      <PartnerCombobox
        label="Partenaire"
        placeholder={isLocked ? "" : "Rechercher un client, fournisseur ou partenaire"}
        consumerModule="comptabilite"
        allowedTypes={partnerTypes}
        createType={proposedPartnerType(draft, category, choices.accounts)}
        value={partner.partenaireId}
        disabled={isLocked}
        onChange={partner.choose}
        onError={onError}
      />
      <CurrencyCodeInput
        label="Devise du document"
        value={draft.documentCurrency}
        disabled={isLocked}
        onChange={(code) => edit((sheet) => withDraft(sheet, setDocumentCurrency(sheet.draft, code)))}
      />
      <ReceiptsInput disabled={isLocked} />
      <div className="@3xl:col-span-2">
        <TextArea
          {...field}
          label="Description"
          required={!isLocked}
          status={missingField === "description" && !draft.description.trim() ? "invalid" : ""}
          className="field-sizing-content min-h-15"
          value={draft.description}
          onChange={(description) => change({ description })}
        />
      </div>
    </>
  );
};

/** No request carries the files, so whoever picks some is told. */
const ReceiptsInput = ({ disabled }: { disabled: boolean }) => {
  const [hasFiles, setHasFiles] = useState(false);
  return (
    <div className="min-w-0">
      <Input
        mode="label"
        type="file"
        multiple
        label="Justificatifs"
        disabled={disabled}
        className="content-center text-muted text-sm file:mr-2 file:font-semibold not-disabled:file:text-accent disabled:text-transparent disabled:file:invisible"
        onChange={({ target }) => setHasFiles(Boolean(target.files?.length))}
      />
      <p role="status" className="text-sm text-warning not-empty:mt-1">
        {hasFiles && "Ces fichiers ne sont pas joints à l’écriture : conservez-les à part."}
      </p>
    </div>
  );
};
