import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { KitGroup } from "@/ui/kit/KitGroup";
import { showToast } from "@/ui/toasts/showToast";
import { FormulaireOperation } from "../operation/FormulaireOperation";
import { FormulairePartenaire } from "../partenaires/FormulairePartenaire";
import { ArticleCombobox } from "../pickers/ArticleCombobox";
import { CurrencyCodeInput } from "../pickers/CurrencyCodeInput";
import { PartnerCombobox } from "../pickers/PartnerCombobox";
import { ProductScanButton } from "../pickers/ProductScanButton";
import { TaxSelect } from "../pickers/TaxSelect";
import { businessReferencesApi } from "../references/businessReferencesApi";

const showValid = () => showToast("success", "Le formulaire est valide. Cette page ne l’enregistre pas.");

/** The pickers in an operation's form, and the partner form, at work on the active workspace's records. */
const BusinessKitPage = () => (
  <div className="flex flex-col gap-8">
    <OperationSample />
    <KitGroup title="Fiche d’un contact" names="FormulairePartenaire">
      <FormulairePartenaire consumerModule="crm" onSubmit={showValid} />
    </KitGroup>
  </div>
);

const OperationSample = () => {
  const fiscal = useEspaceQuery(["references", "fiscal", "ventes"], () =>
    businessReferencesApi.fiscalConfiguration("ventes"),
  );
  const [partnerId, setPartnerId] = useState<number | null>(null);
  const [currency, setCurrency] = useState("MGA");
  const [articleId, setArticleId] = useState<number | null>(null);
  const [taxId, setTaxId] = useState<number | null>(null);
  const [error, setError] = useState<string | null>(null);

  return (
    <FormulaireOperation
      adapter={{ moduleId: "ventes" }}
      title="Formulaires métier"
      description="FormulaireOperation et ses champs. Les partenaires et les articles créés ici sont enregistrés."
      documentLabel="Devis client"
      documentDescription="Préparez la proposition commerciale avant confirmation."
      actions={
        <Button type="submit" look="main">
          Vérifier
        </Button>
      }
      status={<StatusBadge>Brouillon</StatusBadge>}
      header={
        <>
          <PartnerCombobox
            consumerModule="ventes"
            allowedTypes={["client", "prospect", "partenaire"]}
            createType="client"
            label="Tiers"
            placeholder="Rechercher un partenaire"
            required
            value={partnerId}
            onChange={(partner) => setPartnerId(partner?.id ?? null)}
          />
          <CurrencyCodeInput label="Devise du document" value={currency} onChange={setCurrency} />
        </>
      }
      linesHeader={
        <>
          <h3 className="font-semibold text-lg">Lignes de devis</h3>
          <ProductScanButton
            consumerModule="ventes"
            label="Scanner un produit"
            onProduct={({ id }) => {
              setArticleId(id);
              setError(null);
            }}
            onError={setError}
          />
        </>
      }
      lines={
        <div className="card grid @lg:grid-cols-[2fr_1fr] grid-cols-1 gap-3">
          <ArticleCombobox
            consumerModule="ventes"
            value={articleId}
            onChange={(article) => setArticleId(article?.id ?? null)}
          />
          <TaxSelect
            taxes={fiscal.data?.taxes.filter(({ active }) => active) ?? []}
            required
            value={taxId}
            onChange={setTaxId}
          />
        </div>
      }
      loading={fiscal.isLoading}
      error={error ?? fiscal.error?.message ?? null}
      onSubmit={showValid}
    />
  );
};

export default BusinessKitPage;
