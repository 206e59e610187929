import { Plus, Scale } from "lucide-react";
import type { MouseEvent } from "react";
import { flushSync } from "react-dom";
import { ProductScanButton } from "@/business/pickers/ProductScanButton";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import type { Fields } from "@/ui/form/texts/useFields";
import type { EntryDraft } from "../model/entryDraft";
import { balanceLastLine } from "../model/entryEdits";
import { withDraft, withNewLine, withScannedArticle } from "../model/entrySheet";
import { missingTaxes } from "../model/missingTaxes";
import { EntryLineRow, focusLine, type LineContext } from "./EntryLineRow";

type LinesProps = LineContext & { baseCurrency: string; isLocked: boolean; areSettled: Fields["areSettled"] };

export const EntryLinesHeader = (props: LinesProps) => {
  const { edit, category, baseCurrency, isLocked, onError } = props;
  return (
    <>
      <h3 className="@max-2xl:sr-only mr-auto font-semibold text-lg">Lignes comptables</h3>
      <div className="flex flex-wrap gap-2 @max-2xl:grow @max-2xl:*:grow">
        <LineButtons {...props} />
        <ProductScanButton
          consumerModule="comptabilite"
          label="Scanner un produit"
          disabled={isLocked}
          onProduct={(article) =>
            isLocked || edit((sheet) => withScannedArticle(sheet, article, category, baseCurrency))
          }
          onError={onError}
        />
      </div>
    </>
  );
};

export const LineButtons = ({ edit, choices, baseCurrency, isLocked, areSettled }: LinesProps) => {
  const addLine = ({ currentTarget }: MouseEvent<HTMLButtonElement>) => {
    flushSync(() => edit((sheet) => withNewLine(sheet, baseCurrency)));
    focusLine(currentTarget.form?.querySelector("[data-entry-line]:last-child"));
  };
  const balance = async () => {
    if (!(await areSettled())) return;
    edit((sheet) => withDraft(sheet, balanceLastLine(sheet.draft, baseCurrency, choices.analyticValues)));
  };

  return (
    <>
      <BoutonIcon icon={Plus} disabled={isLocked} onClick={addLine}>
        Ajouter une ligne
      </BoutonIcon>
      <BoutonIcon icon={Scale} disabled={isLocked} onClick={balance}>
        Équilibrer
      </BoutonIcon>
    </>
  );
};

type EntryLinesProps = Omit<LinesProps, "areSettled"> & {
  draft: EntryDraft;
  marksAccounts: boolean;
  isEditable: boolean;
};

/** The fieldset locks every control at once, without rendering the rows again. */
export const EntryLines = ({
  draft,
  marksAccounts,
  isEditable,
  isLocked,
  edit,
  choices,
  category,
  onError,
}: EntryLinesProps) => {
  const taxHints = isEditable ? missingTaxes(draft.lines, choices) : null;
  return (
    <fieldset
      aria-label="Lignes comptables"
      disabled={isLocked}
      // An empty field that is locked invites nobody to fill it.
      className="min-w-0 divide-y divide-line rounded-card border border-line bg-surface [&:disabled_[data-has-value=false]_input]:text-transparent [&:disabled_input]:placeholder:text-transparent"
    >
      {draft.lines.map((line, index) => (
        <EntryLineRow
          key={line.uid}
          {...{ line, edit, choices, category, onError }}
          number={index + 1}
          isEditable={isEditable}
          isAccountMissing={marksAccounts && line.accountId <= 0}
          taxHint={taxHints?.get(line.uid)}
        />
      ))}
    </fieldset>
  );
};
