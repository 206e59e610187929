import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { Button } from "@/ui/buttons/Button";
import { formatDate } from "@/ui/format";
import { linkLook } from "../contacts/contactLinks";
import type { CrmOpportunity } from "../records/opportunity";

type OpportunityCardProps = {
  opportunity: CrmOpportunity;
  dragHandle: ReactNode;
  mayQuote: boolean;
  /** Disables the buttons. */
  disabled: boolean;
  /** Each is absent without the right to do it. */
  onEdit?: () => void;
  onPlan?: () => void;
};

export const OpportunityCard = ({
  opportunity,
  dragHandle,
  mayQuote,
  disabled,
  onEdit,
  onPlan,
}: OpportunityCardProps) => {
  const { title, partnerId, partnerName, expectedAmount, currency, probability, expectedCloseDate } = opportunity;
  return (
    <article aria-label={title} className="card wrap-anywhere relative flex flex-col gap-1 p-3 text-sm">
      <strong className="pr-8 font-semibold text-base leading-5">{title}</strong>
      <div className="flex flex-wrap gap-x-3">
        <WorkspaceLink href={`/espace/crm/${partnerId}`} className={`py-0.5 ${linkLook}`}>
          {partnerName}
        </WorkspaceLink>
        {mayQuote && (
          <WorkspaceLink href={quoteHref(opportunity)} className={`py-0.5 ${linkLook}`}>
            Préparer un devis
          </WorkspaceLink>
        )}
      </div>
      <div className="flex flex-wrap items-baseline gap-x-2 text-muted">
        <p className="font-semibold text-base text-ink tabular-nums">
          {formatAccountingAmount(expectedAmount, currency)}
        </p>
        <p>{probability} % de probabilité</p>
        <p>{opportunity.assigneeName ?? "Non affectée"}</p>
        {expectedCloseDate ? (
          <time dateTime={expectedCloseDate}>Conclusion : {formatDate(expectedCloseDate, { dateStyle: "short" })}</time>
        ) : (
          <p>Échéance à définir</p>
        )}
      </div>
      {opportunity.outcomeReason && <p>{opportunity.outcomeReason}</p>}
      <div className="-mx-2 -mb-2 flex flex-wrap justify-between empty:hidden">
        {/* In the corner, so that the card keeps its size while a move takes the handles away. */}
        {dragHandle && <span className="absolute top-0.5 right-0.5">{dragHandle}</span>}
        {onEdit && (
          <Button look="quiet" className="px-2" disabled={disabled} onClick={onEdit}>
            Mettre à jour
          </Button>
        )}
        {onPlan && (
          <Button look="quiet" className="px-2" disabled={disabled} onClick={onPlan}>
            Prévoir une action
          </Button>
        )}
      </div>
    </article>
  );
};

const quoteHref = ({ id, partnerId, title }: CrmOpportunity) =>
  `/espace/ventes/nouveau?partnerId=${partnerId}&crmOpportunityId=${id}` +
  `&crmOpportunityTitle=${encodeURIComponent(title)}&returnTo=%2Fcrm%2Fopportunites`;
