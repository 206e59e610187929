import { Plus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { CurrencyField } from "@/ui/money/CurrencyField";
import { type ArticleVariant, mostCatalogEntries } from "../../references/records/articleCatalog";
import { EntryPanel, useEntryKeys } from "./EntryPanel";
import { ProductAttributesEditor } from "./ProductAttributesEditor";
import type { ProductCatalogSectionProps } from "./sectionProps";

const newVariant: ArticleVariant = {
  label: "",
  sku: "",
  barcode: null,
  salePrice: 0,
  costPrice: 0,
  attributes: {},
  active: true,
};

export const ProductVariantsSection = ({ value, onChange }: ProductCatalogSectionProps) => {
  const { variants } = value;
  const keys = useEntryKeys();
  const setVariants = (variants: ArticleVariant[]) => onChange({ ...value, variants });

  return (
    <div className="flex flex-col items-start gap-3">
      <p className="text-muted text-sm">
        Chaque variante possède sa référence, son prix et ses attributs. Les variantes appartiennent au catalogue
        partagé.
      </p>
      {variants.map((variant, index) => (
        <EntryPanel
          key={keys.keyOf(index)}
          label={`Variante ${index + 1}`}
          removeLabel="Supprimer la variante"
          onRemove={() => {
            keys.remove(index);
            setVariants(variants.toSpliced(index, 1));
          }}
        >
          <VariantFields
            variant={variant}
            onChange={(changes) => setVariants(variants.with(index, { ...variant, ...changes }))}
          />
        </EntryPanel>
      ))}
      <Button
        icon={Plus}
        disabled={variants.length >= mostCatalogEntries}
        onClick={() => setVariants([...variants, newVariant])}
      >
        Ajouter une variante
      </Button>
    </div>
  );
};

type VariantFieldsProps = { variant: ArticleVariant; onChange: (changes: Partial<ArticleVariant>) => void };

const prices = [
  ["salePrice", "Prix de vente"],
  ["costPrice", "Coût d’achat"],
] as const;

const VariantFields = ({ variant, onChange }: VariantFieldsProps) => {
  const currency = useAccountingCurrency();
  return (
    <>
      <Input
        mode="label"
        label="Nom de la variante"
        required
        maxLength={160}
        value={variant.label}
        onChange={({ target }) => onChange({ label: target.value })}
      />
      <Input
        mode="label"
        label="SKU de la variante"
        required
        maxLength={80}
        value={variant.sku}
        onChange={({ target }) => onChange({ sku: target.value })}
      />
      <Input
        mode="label"
        label="Code-barres de la variante"
        maxLength={96}
        value={variant.barcode}
        onChange={({ target }) => onChange({ barcode: target.value || null })}
      />
      <div className="grid grid-cols-2 gap-3">
        {prices.map(([key, label]) => (
          <CurrencyField
            key={key}
            mode="label"
            placeholder={label}
            currency={currency}
            value={variant[key]}
            onChange={(price) => onChange({ [key]: price ?? 0 })}
          />
        ))}
      </div>
      <Checkbox label="Variante active" value={variant.active} onChange={(active) => onChange({ active })} />
      <ProductAttributesEditor attributes={variant.attributes} onChange={(attributes) => onChange({ attributes })} />
    </>
  );
};
