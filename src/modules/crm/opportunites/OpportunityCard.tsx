import { CalendarPlus, type LucideIcon, Pencil } from "lucide-react";
import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { Button } from "@/ui/buttons/Button";
import { describeActions } from "@/ui/buttons/describeActions";
import { DueDay } from "@/ui/DueDay";
import { linkLook } from "../contacts/contactLinks";
import { type CrmOpportunity, isClosedStage } from "../records/opportunity";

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
    <article
      ref={(element) => describeActions(element)}
      aria-label={title}
      className="card wrap-anywhere relative flex flex-col gap-1 p-3 text-sm max-sm:gap-0 max-sm:px-2.5 max-sm:py-2"
    >
      <strong data-record-name className="pr-8 font-semibold text-base leading-5">
        {title}
      </strong>
      <div className="flex flex-col items-start max-sm:pr-8">
        <WorkspaceLink href={`/espace/crm/${partnerId}`} className={`py-0.5 max-sm:py-1.5 ${linkLook}`}>
          {partnerName}
        </WorkspaceLink>
        {mayQuote && (
          <WorkspaceLink href={quoteHref(opportunity)} className={`py-0.5 max-sm:py-1.5 ${linkLook}`}>
            Préparer un devis
          </WorkspaceLink>
        )}
      </div>
      <div className="flex flex-wrap items-baseline gap-x-2 text-muted">
        <p className="font-semibold text-base text-ink tabular-nums">
          {formatAccountingAmount(expectedAmount, currency)}
        </p>
        <p>{probability} % de probabilité</p>
      </div>
      {/* On a phone the buttons stand beside these lines. */}
      <div className="max-sm:pr-15">
        <div className="flex flex-wrap gap-x-2 text-muted">
          <p>{opportunity.assigneeName ?? "Non affectée"}</p>
          {expectedCloseDate ? (
            <p className="shrink-0">
              Conclusion : <DueDay day={expectedCloseDate} isDone={isClosedStage(opportunity.stage)} />
            </p>
          ) : (
            <p className="shrink-0">Échéance à définir</p>
          )}
        </div>
        {opportunity.outcomeReason && <p>{opportunity.outcomeReason}</p>}
      </div>
      {/* In the corner, so that the card keeps its size while a move takes the handles away. */}
      {dragHandle && <span className="absolute top-0.5 right-0.5">{dragHandle}</span>}
      <div className="flex flex-wrap justify-between empty:hidden max-sm:absolute max-sm:right-0 max-sm:bottom-0 sm:-mx-2 sm:-mb-2">
        {onEdit && <CardButton icon={Pencil} label="Mettre à jour" disabled={disabled} onClick={onEdit} />}
        {onPlan && <CardButton icon={CalendarPlus} label="Prévoir une action" disabled={disabled} onClick={onPlan} />}
      </div>
    </article>
  );
};

type CardButtonProps = { icon: LucideIcon; label: string; disabled: boolean; onClick: () => void };

/** Its words where there is room, its icon on a phone. */
const CardButton = ({ icon: Icon, label, ...button }: CardButtonProps) => (
  <Button look="quiet" title={label} className="px-2 max-sm:w-9" {...button}>
    <Icon size={18} strokeWidth={1.75} className="shrink-0 text-muted sm:hidden" aria-hidden />
    <span className="max-sm:sr-only">{label}</span>
  </Button>
);

const quoteHref = ({ id, partnerId, title }: CrmOpportunity) =>
  `/espace/ventes/nouveau?partnerId=${partnerId}&crmOpportunityId=${id}` +
  `&crmOpportunityTitle=${encodeURIComponent(title)}&returnTo=%2Fcrm%2Fopportunites`;
