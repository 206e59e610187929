/*
 * Builds the overview of an asset: identification, summary and health cards, a band of key
 * figures, then the detail cards. One overviewFigures call feeds the summary, the health card, the
 * key figures and the detail cards, so a value shown twice is the same in both places. Placeholder
 * texts are left out of the subtitle and the chips, where no label would explain them.
 */
import { ArrowDownRight, ArrowRight, ArrowUpRight, type LucideIcon, MapPin, Tag, UserRound } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { DetailList } from "@/ui/cards/DetailList";
import { MetricCard } from "@/ui/dashboard/MetricCard";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { isPlaceholder } from "@/ui/table/isPlaceholder";
import { type Asset, hasLeftFleet } from "../../records/asset";
import type { AssetBundle } from "../../records/bundle";
import { assetConditionLabel, assetDepreciationMethodLabel } from "../../records/labels";
import { type OverviewFigures, overviewFigures } from "../assetFigures";
import { AssetDetailPanels, OverviewCard } from "./AssetDetailPanels";
import { brandAndModel, ownerOf, warrantyPeriod } from "./overviewTexts";

/**
 * Asks for these two parts of the bundle alone, so the history lists are not needed to show the
 * overview.
 */
type AssetOverviewPanelProps = Pick<AssetBundle, "asset" | "financial"> & { currency: string };

export const AssetOverviewPanel = ({ asset, financial, currency }: AssetOverviewPanelProps) => {
  const figures = overviewFigures({ asset, financial });
  const money = (amount: number) => formatAccountingAmount(amount, currency);
  // The order of the three cards matters: in the wide layout the second child, the summary, spans
  // two rows, which leaves identification and health stacked beside it. A basis of two fifths that
  // may grow puts two key figures on a line, and one fifth puts all four there. A profit of
  // exactly 0, which is also what an asset without a summary gets, points up.
  return (
    <div className="flex flex-col gap-3 sm:gap-4">
      <div className="grid @4xl:grid-cols-[2fr_3fr] gap-3 @4xl:*:nth-2:row-span-2 sm:gap-4">
        <Identification asset={asset} />
        <Summary asset={asset} figures={figures} />
        <HealthCard figures={figures} />
      </div>
      {/* Where it is narrow the figures come first: the frame has just said which asset this is. */}
      <div className="@max-4xl:-order-1 flex flex-wrap gap-2 @4xl:*:basis-1/5 *:grow *:basis-2/5 sm:gap-4">
        <AssetKpiCard
          label="Valeur actuelle"
          value={money(figures.currentValue)}
          detail="Valeur nette actuelle"
          trend="up"
        />
        <AssetKpiCard label="Valeur calculée" value={money(figures.calculatedValue)} detail="Selon amortissement" />
        <AssetKpiCard label="TCO" value={money(figures.tco)} detail="Coût total de possession" />
        <AssetKpiCard
          label="Profit / perte"
          value={money(figures.profitLoss)}
          detail={hasLeftFleet(asset.status) ? "Prix de vente moins valeur nette" : "Valeur actuelle moins TCO"}
          trend={figures.profitLoss >= 0 ? "up" : "down"}
        />
      </div>
      <AssetDetailPanels asset={asset} figures={figures} currency={currency} />
    </div>
  );
};

/**
 * Placeholders are filtered out before the join, so a missing type or category takes its
 * separating dot along with it. The active badge shows for every status that hasLeftFleet does not
 * match.
 */
const Identification = ({ asset }: { asset: Asset }) => (
  <OverviewCard caption="Identification" title={asset.name}>
    <p className="-mt-2 text-muted">
      {[asset.typeName, asset.categoryName, brandAndModel(asset)].filter((text) => !isPlaceholder(text)).join(" · ")}
    </p>
    <div className="flex flex-wrap gap-2 *:max-w-full *:whitespace-normal">
      {!hasLeftFleet(asset.status) && <StatusBadge>Asset actif</StatusBadge>}
      <StatusBadge>{asset.code}</StatusBadge>
    </div>
  </OverviewCard>
);

/**
 * A chip without text renders nothing. When that happens to all three, the row has no children and
 * the empty rule hides it, along with the gap it would leave.
 */
const Summary = ({ asset, figures }: { asset: Asset; figures: OverviewFigures }) => (
  <OverviewCard caption="Asset Command Center" title={asset.name}>
    <p className="-mt-2 text-muted text-sm">
      Vue consolidée de l’identification, de la valeur, de la garantie et de l’état opérationnel de cet asset.
    </p>
    <div className="flex flex-wrap gap-2 *:max-w-full *:whitespace-normal empty:hidden">
      <SummaryChip icon={Tag} text={asset.categoryName} />
      <SummaryChip icon={MapPin} text={asset.locationName} />
      <SummaryChip icon={UserRound} text={ownerOf(asset)} />
    </div>
    <DetailList
      details={[
        ["État matériel", assetConditionLabel(figures.conditionStatus)],
        ["Amortissement", assetDepreciationMethodLabel(figures.depreciationMethod)],
        ["Garantie", warrantyPeriod(asset)],
      ]}
    />
  </OverviewCard>
);

/** Without a label, a dash would say nothing. */
const SummaryChip = ({ icon, text }: { icon: LucideIcon; text: string | null }) =>
  !isPlaceholder(text) && <StatusBadge icon={icon}>{text}</StatusBadge>;

/**
 * A path length of 100 lets the dash be given in percent: a score of 73 draws 73 parts, and the
 * gap of 100 keeps a second dash from showing. This relies on the score lying between 0 and 100. A
 * circle's stroke starts at the right, so the quarter turn back moves the start to the top. The
 * drawing and the number share one grid cell, which puts the number in the middle of the ring.
 */
const HealthCard = ({ figures: { healthScore, conditionStatus } }: { figures: OverviewFigures }) => (
  <section className="card grid grid-cols-[auto_1fr] content-center items-center gap-4">
    <div className="grid size-24 place-items-center *:col-start-1 *:row-start-1">
      <svg viewBox="0 0 36 36" fill="none" strokeWidth={3} aria-hidden className="size-full -rotate-90">
        <circle cx={18} cy={18} r={16} className="stroke-line" />
        <circle
          cx={18}
          cy={18}
          r={16}
          pathLength={100}
          strokeDasharray={`${healthScore} 100`}
          className="stroke-accent"
        />
      </svg>
      <p className="text-muted text-sm">
        <strong className="font-semibold text-ink text-xl tabular-nums">{healthScore}</strong>/100
      </p>
    </div>
    <div>
      <h2 className="font-semibold text-lg">Health score</h2>
      <p>{assetConditionLabel(conditionStatus)}</p>
      <p className="text-muted text-sm">Score basé sur l’état et les données financières.</p>
    </div>
  </section>
);

/**
 * The keys here are the trends that a card accepts, as the props take their type from this object.
 */
const trendArrows = { up: ArrowUpRight, down: ArrowDownRight, neutral: ArrowRight };

type AssetKpiCardProps = { label: string; value: string; detail: string; trend?: keyof typeof trendArrows };

/**
 * A card given no trend gets the level arrow.
 */
const AssetKpiCard = ({ label, value, detail, trend = "neutral" }: AssetKpiCardProps) => {
  // The capital letter matters: JSX would read a lowercase name as an HTML tag.
  const Arrow = trendArrows[trend];
  const arrow = <Arrow size={18} strokeWidth={1.75} aria-hidden className="text-muted" />;
  // Only a downward trend raises the alarm, which in this panel means a negative profit.
  return <MetricCard label={label} value={value} hint={detail} badge={arrow} isAlarm={trend === "down"} />;
};
