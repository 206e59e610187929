import { Plus } from "lucide-react";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { Checkbox } from "@/ui/inputs/Checkbox";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { Input } from "@/ui/inputs/Input";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { Select } from "@/ui/inputs/Select";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { CurrencyField } from "@/ui/money/CurrencyField";
import { ModulePageLink } from "@/workspace/widgets/ModulePageLink";
import { businessReferencesApi } from "../../references/businessReferencesApi";
import {
  type ArticleSupplier,
  isSupplier,
  mostCatalogEntries,
  supplierTypes,
} from "../../references/records/articleCatalog";
import { EntryPanel, useEntryKeys } from "./EntryPanel";
import type { ProductCatalogSectionProps } from "./sectionProps";

/** Where a supplier is created: a workspace may keep its books without the CRM. */
const supplierCreations = {
  crm: { place: "dans le CRM, parmi les contacts", href: "/espace/crm/nouveau?type=fournisseur" },
  comptabilite: { place: "en comptabilité, parmi les fournisseurs", href: "/espace/comptabilite/suppliers" },
};

export const ProductSuppliersSection = ({ value, onChange, consumerModule }: ProductCatalogSectionProps) => {
  const partners = useEspaceQuery(["references", "partners", consumerModule, "suppliers"], () =>
    businessReferencesApi.partners(consumerModule, { types: supplierTypes.join(",") }),
  );
  const options = (partners.data ?? []).filter(isSupplier).map(({ id, name }) => ({ value: id, label: name }));
  const { hasModule } = useEntitlements();
  const creation = supplierCreations[hasModule("comptabilite") && !hasModule("crm") ? "comptabilite" : "crm"];
  const hasNone = partners.isSuccess && options.length === 0;
  const links = value.suppliers;
  const keys = useEntryKeys();
  const unlinked = options.find((option) => !links.some(({ partnerId }) => partnerId === option.value));

  const setLinks = (suppliers: ArticleSupplier[]) => onChange({ ...value, suppliers });
  const add = (partnerId: number) =>
    setLinks([
      ...links,
      { partnerId, supplierSku: null, purchasePrice: null, leadTimeDays: null, preferred: links.length === 0 },
    ]);
  const change = (changed: ArticleSupplier, changes: Partial<ArticleSupplier>) =>
    setLinks(
      links.map((link) => {
        if (link === changed) return { ...link, ...changes };
        return changes.preferred ? { ...link, preferred: false } : link;
      }),
    );

  return (
    <div className="grid justify-items-start gap-3">
      <InlineAlert error={partners.error} fallback="Fournisseurs indisponibles." />
      {hasNone && (
        <p className="text-muted text-sm">
          Votre espace ne compte aucun fournisseur actif. Enregistrez ce produit, puis créez-en un {creation.place}.{" "}
          <ModulePageLink href={creation.href}>Ajouter un fournisseur</ModulePageLink>
        </p>
      )}
      {links.map((link, index) => (
        <EntryPanel
          key={keys.keyOf(index)}
          label={`Approvisionnement ${index + 1}`}
          removeLabel="Retirer le fournisseur"
          onRemove={() => {
            keys.remove(index);
            setLinks(links.toSpliced(index, 1));
          }}
        >
          <SupplierFields link={link} options={options} onChange={(changes) => change(link, changes)} />
        </EntryPanel>
      ))}
      {!hasNone && (
        <Button
          icon={Plus}
          disabled={!unlinked || links.length >= mostCatalogEntries}
          onClick={() => unlinked && add(unlinked.value)}
        >
          Ajouter un fournisseur
        </Button>
      )}
    </div>
  );
};

type SupplierFieldsProps = {
  link: ArticleSupplier;
  options: SelectOption[];
  onChange: (changes: Partial<ArticleSupplier>) => void;
};

const SupplierFields = ({ link, options, onChange }: SupplierFieldsProps) => {
  const currency = useAccountingCurrency();
  return (
    <>
      <Select
        mode="label"
        label="Fournisseur"
        placeholder="Sélectionner un fournisseur"
        options={options}
        value={link.partnerId || null}
        onChange={(partnerId) => onChange({ partnerId: Number(partnerId) })}
      />
      <Input
        mode="label"
        label="Référence chez le fournisseur"
        maxLength={80}
        value={link.supplierSku}
        onChange={({ target }) => onChange({ supplierSku: target.value || null })}
      />
      <CurrencyField
        mode="label"
        placeholder="Prix d’achat négocié"
        currency={currency}
        value={link.purchasePrice}
        onChange={(purchasePrice) => onChange({ purchasePrice })}
      />
      <NumberInput
        label="Délai d’approvisionnement (jours)"
        value={link.leadTimeDays}
        onChange={(leadTimeDays) => onChange({ leadTimeDays })}
      />
      <Checkbox
        label="Fournisseur principal"
        value={link.preferred}
        onChange={(preferred) => onChange({ preferred })}
      />
    </>
  );
};
