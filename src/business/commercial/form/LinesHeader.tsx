import { Columns3 } from "lucide-react";
import { useId, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { ProductScanButton } from "../../pickers/ProductScanButton";
import type { Article } from "../../references/records/article";
import { type ColumnPreferences, readColumnPreferences, writeColumnPreferences } from "../lines/columnPreferences";
import { addScannedArticle } from "../lines/formLines";
import type { CommercialModule } from "../records/workflow";
import { lineColumns } from "./lineColumns";
import type { DocumentForm } from "./useDocumentForm";

const allColumns = { quantity: true, unitPrice: true, discountRate: true, taxId: true, total: true };

export const useColumnPreferences = (module: CommercialModule) => {
  const [columns, setColumns] = useState(() => readColumnPreferences(module));
  const change = (next: ColumnPreferences) => {
    setColumns(next);
    writeColumnPreferences(module, next);
  };
  return [columns, change] as const;
};

type LinesHeaderProps = {
  form: DocumentForm;
  columns: ColumnPreferences;
  onColumnsChange: (columns: ColumnPreferences) => void;
};

export const LinesHeader = ({ form, columns, onColumnsChange }: LinesHeaderProps) => {
  const { module, texts, taxes, edit, isLocked, noteScan } = form;
  const [showsColumns, setShowsColumns] = useState(false);
  const columnsId = useId();

  const addScanned = async (article: Article, code: string) => {
    if (isLocked) throw new Error("Ce document ne peut pas être modifié.");
    const { active, defaultId } = await taxes.whenLoaded();
    edit(({ lines }) => ({ lines: addScannedArticle(lines, article, active, defaultId) }));
    noteScan(code, null);
  };

  const changeColumns = async (next: ColumnPreferences) => {
    // In a hidden column nobody would see that a text is unclear, and the former value would count.
    if (await form.fields.areSettled()) onColumnsChange(next);
  };

  return (
    <>
      <h3 className="@max-lg:sr-only mr-auto font-semibold text-lg">{texts.lines}</h3>
      <ProductScanButton
        consumerModule={module}
        label="Scanner un produit"
        hearsPage
        disabled={isLocked}
        onProduct={addScanned}
        onError={(problem, code) => noteScan(code, problem)}
      />
      <Button
        look="quiet"
        icon={Columns3}
        aria-expanded={showsColumns}
        aria-controls={columnsId}
        onClick={() => setShowsColumns(!showsColumns)}
      >
        Colonnes
      </Button>
      <fieldset
        id={columnsId}
        aria-label="Colonnes"
        hidden={!showsColumns}
        className="card flex basis-full flex-wrap items-center gap-x-6"
      >
        <Checkbox label="Produit + description" value disabled />
        {lineColumns.map(({ key, label }) => (
          <Checkbox
            key={key}
            label={label}
            value={columns[key]}
            onChange={(isShown) => changeColumns({ ...columns, [key]: isShown })}
          />
        ))}
        <Button look="quiet" onClick={() => changeColumns(allColumns)}>
          Réinitialiser
        </Button>
      </fieldset>
    </>
  );
};
