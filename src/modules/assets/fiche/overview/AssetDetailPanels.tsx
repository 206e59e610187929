/*
 * Shows the details of an asset as a grid of cards on identity, purchase, warranty, maintenance,
 * life cycle and notes. Descriptive texts come from the asset itself, while value, condition,
 * method and health come from figures that the caller has already worked out. These cards
 * therefore follow the same choice between summary and asset as the rest of the overview.
 */
import type { PropsWithChildren } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { DetailList } from "@/ui/cards/DetailList";
import { ProgressBar } from "@/ui/feedback/ProgressBar";
import { formatAssetDate } from "../../formatAssetDate";
import type { Asset } from "../../records/asset";
import { assetConditionLabel, assetDepreciationMethodLabel } from "../../records/labels";
import { amountOrZero, type OverviewFigures } from "../assetFigures";
import { brandAndModel, ownerOf, textOrDash, warrantyPeriod } from "./overviewTexts";

/**
 * The frame shared by these cards and those of the overview panel. The minimum width of 0 together
 * with wrapping anywhere lets a long unbroken name or serial number wrap instead of widening its
 * grid column.
 */
export const OverviewCard = ({ caption, title, children }: PropsWithChildren<{ caption: string; title: string }>) => (
  <section className="card wrap-anywhere flex min-w-0 flex-col gap-3">
    <header>
      <p className="text-muted text-sm">{caption}</p>
      <h2 className="font-semibold text-lg">{title}</h2>
    </header>
    {children}
  </section>
);

/**
 * Takes finished figures and not the summary, so no second fallback rule can arise here.
 */
type AssetDetailPanelsProps = { asset: Asset; figures: OverviewFigures; currency: string };

export const AssetDetailPanels = ({ asset, figures, currency }: AssetDetailPanelsProps) => {
  // This label and the two texts below each appear in two cards, so they are formatted once.
  const condition = assetConditionLabel(figures.conditionStatus);
  const currentValue = formatAccountingAmount(figures.currentValue, currency);
  const purchaseDate = formatAssetDate(asset.purchaseDate);
  // The purchase price is not among the figures, so it goes through amountOrZero here, and a
  // missing price shows as an amount of 0. The bar takes a share already held between 0 and 100:
  // 450 of a total cost of 900 fills half, and a value above the cost fills it all. The warranty
  // terms are trimmed because a paragraph that holds only spaces would not match the empty rule
  // that hides it. Both long texts keep their line breaks.
  return (
    <div className="grid @2xl:grid-cols-2 gap-3 sm:gap-4">
      <OverviewCard caption="Identité asset" title="Informations techniques">
        <DetailList
          details={[
            ["Type", textOrDash(asset.typeName)],
            ["Catégorie", textOrDash(asset.categoryName)],
            ["Marque / modèle", brandAndModel(asset)],
            ["Numéro série", textOrDash(asset.serialNumber)],
            ["Propriétaire", ownerOf(asset)],
            ["Emplacement", textOrDash(asset.locationName)],
          ]}
        />
      </OverviewCard>
      <OverviewCard caption="Finance" title="Acquisition">
        <div>
          <p className="text-muted text-sm">Prix d’achat</p>
          <p className="font-semibold tabular-nums">
            {formatAccountingAmount(amountOrZero(asset.purchasePrice), currency)}
          </p>
          <p className="text-muted text-sm">{purchaseDate}</p>
        </div>
        <p className="-mb-1 flex flex-wrap items-baseline justify-between gap-x-3">
          <span className="text-muted text-sm">Valeur actuelle / coût total</span>
          <span className="tabular-nums">{currentValue}</span>
        </p>
        <ProgressBar label="Valeur actuelle / coût total" percent={figures.valueShare} />
      </OverviewCard>
      <OverviewCard caption="Garantie" title="Couverture">
        <DetailList details={[["Période", warrantyPeriod(asset)]]} />
        <p className="whitespace-pre-line text-muted empty:hidden">{asset.warrantyTerms?.trim()}</p>
      </OverviewCard>
      <OverviewCard caption="Maintenance" title="État opérationnel">
        <DetailList
          details={[
            ["État", condition],
            ["Méthode", assetDepreciationMethodLabel(figures.depreciationMethod)],
            ["Health", `${figures.healthScore}/100`],
          ]}
        />
      </OverviewCard>
      <OverviewCard caption="Cycle de vie" title="Résumé">
        <DetailList
          details={[
            ["Acquisition", purchaseDate],
            ["Valorisation", currentValue],
            ["État actuel", condition],
          ]}
        />
      </OverviewCard>
      <OverviewCard caption="Description" title="Notes internes">
        <p className="whitespace-pre-line">{textOrDash(asset.description)}</p>
      </OverviewCard>
    </div>
  );
};
