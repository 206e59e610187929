import { parseId } from "@/core/records/parseId";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { formatNumber } from "@/ui/format";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { Select } from "@/ui/inputs/Select";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import { type ArticleCatalogDetails, isTaxFor } from "../../references/records/articleCatalog";
import { ProductAttributesEditor } from "./ProductAttributesEditor";
import type { ProductCatalogSectionProps } from "./sectionProps";

const measures = [
  ["weightKg", "Poids (kg)"],
  ["lengthCm", "Longueur (cm)"],
  ["widthCm", "Largeur (cm)"],
  ["heightCm", "Hauteur (cm)"],
] as const;

const taxChoices = [
  ["salesTaxId", "sales", "Taxe de vente"],
  ["purchaseTaxId", "purchase", "Taxe d’achat"],
] as const;

export const ProductCatalogDetailsSection = ({
  value,
  onChange,
  consumerModule,
  productType,
}: ProductCatalogSectionProps) => {
  const fiscal = useEspaceQuery(["references", "fiscal", consumerModule], () =>
    businessReferencesApi.fiscalConfiguration(consumerModule),
  );
  const { details } = value;
  const change = (changes: Partial<ArticleCatalogDetails>) =>
    onChange({ ...value, details: { ...details, ...changes } });

  return (
    <div className="grid gap-3 sm:grid-cols-2">
      <Input
        mode="label"
        label="Marque"
        placeholder="Ex. : Logitech"
        maxLength={120}
        value={details.brand}
        onChange={({ target }) => change({ brand: target.value || null })}
      />
      {productType !== "service" && (
        <div className="col-span-full grid grid-cols-2 gap-3 sm:grid-cols-4">
          {measures.map(([key, label]) => (
            <NumberInput
              key={key}
              label={label}
              decimals={3}
              value={details[key]}
              onChange={(measure) => change({ [key]: measure })}
            />
          ))}
        </div>
      )}
      <div className="col-span-full grid gap-x-3 sm:grid-cols-2">
        <Checkbox
          label="Produit disponible à la vente"
          value={details.sellable}
          onChange={(sellable) => change({ sellable })}
        />
        <Checkbox
          label="Produit disponible à l’achat"
          value={details.purchasable}
          onChange={(purchasable) => change({ purchasable })}
        />
      </div>
      {taxChoices.map(([key, use, label]) => (
        <Select
          key={key}
          mode="label"
          label={label}
          placeholder="Fiscalité par défaut de l’espace"
          disabled={!fiscal.data}
          options={fiscal.data?.taxes
            .filter((tax) => isTaxFor(use, tax))
            .map(({ taxId, name, rate }) => ({ value: taxId, label: `${name} (${formatNumber(Number(rate))} %)` }))}
          value={details[key]}
          onChange={(taxId) => change({ [key]: parseId(taxId) })}
        />
      ))}
      <InlineAlert error={fiscal.error} fallback="Configuration fiscale indisponible." />
      <ProductAttributesEditor attributes={details.attributes} onChange={(attributes) => change({ attributes })} />
    </div>
  );
};
