import { Check, Download, History, LayoutGrid, type LucideIcon, Sparkles, Star, Users } from "lucide-react";
import type { ReactNode, Ref } from "react";
import type { JsonValue } from "@/core/records/json";
import { isPlainObject } from "@/core/values/isPlainObject";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { SubscriptionPlan } from "../records/subscription";
import type { OfferDescription } from "./describeOffer";
import { isPro } from "./loadOffers";

type PlanCardProps = {
  plan: SubscriptionPlan;
  offer: OfferDescription;
  isSelected: boolean;
  action: ReactNode;
  ref: Ref<HTMLElement>;
};

/** Its five rows are those of the grid around it, so that prices and buttons line up from card to card. */
export const PlanCard = ({ plan, offer, isSelected, action, ref }: PlanCardProps) => (
  <article
    ref={ref}
    aria-label={plan.titreAbonnement}
    aria-current={offer.isActive || isSelected || undefined}
    className="card row-span-5 grid grid-rows-subgrid gap-3 aria-[current]:border-accent aria-[current]:ring-1 aria-[current]:ring-accent @2xl:p-6"
  >
    <header className="flex flex-wrap items-center gap-2">
      <h2 className="mr-auto font-semibold text-lg">{plan.titreAbonnement}</h2>
      {isPro(plan) && (
        <StatusBadge tone="accent" icon={Star}>
          Recommandé
        </StatusBadge>
      )}
      {offer.isActive && <StatusBadge tone="good">Plan actif</StatusBadge>}
      {offer.isScheduled && <StatusBadge tone="info">Programmé</StatusBadge>}
    </header>
    <div className="text-muted text-sm">
      <p>
        <strong className="font-semibold text-3xl text-ink tabular-nums">{offer.price}</strong> {offer.priceUnit}
      </p>
      {offer.annualPrice && <p>{offer.annualPrice} facturés par utilisateur et par an.</p>}
      {offer.lacksQuote && <p>Tarif indicatif — devis de l’espace non disponible.</p>}
    </div>
    <p className="text-muted">{plan.resumeAbonnement}</p>
    <div className="grid content-start">{action}</div>
    <ul className="flex flex-col gap-2">
      {featuresOf(plan.descriptionAbonnement).map(({ label, detail, icon }, index) => (
        <li key={index} className="flex gap-2">
          {icon && <FeatureIcon icon={icon} />}
          <p className="min-w-0">
            <strong className="font-semibold">{label}</strong>
            {detail && <span className="block text-muted text-sm">{detail}</span>}
          </p>
        </li>
      ))}
    </ul>
  </article>
);

const textOf = (value: unknown) => (typeof value === "string" && value.trim() ? value : undefined);

const featuresOf = (description: JsonValue) =>
  (Array.isArray(description) ? description : []).flatMap((entry) => {
    const feature: Record<string, unknown> = isPlainObject(entry) ? entry : { label: entry };
    const label = textOf(feature.label);
    return label ? [{ label, detail: textOf(feature.detail), icon: textOf(feature.icon) }] : [];
  });

const icons = new Map<string, LucideIcon>(Object.entries({ Check, Download, History, LayoutGrid, Sparkles, Users }));

/** `icon` is the address of a picture, or one of the names above. */
const FeatureIcon = ({ icon }: { icon: string }) => {
  const look = "mt-0.75 size-4 shrink-0 text-accent";
  if (icon.startsWith("http")) return <img src={icon} alt="" width={16} height={16} className={look} />;
  const Icon = icons.get(icon);
  return Icon && <Icon size={16} strokeWidth={1.75} aria-hidden className={look} />;
};
