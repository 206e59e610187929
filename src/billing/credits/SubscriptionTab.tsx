/*
 * Lays out the plan of an espace as a card of figures. The number of members and the monthly
 * amount come from the billing summary, the rest from the subscription; nothing is calculated
 * here, so the amount is the one received.
 */
import type { BillingSummary, EspaceSubscription } from "@/core/records/espace";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { BillingSection, Figures } from "./BillingSection";

/**
 * The page loads both together, so neither comes without the other.
 */
type SubscriptionTabProps = { subscription: EspaceSubscription; summary: BillingSummary };

export const SubscriptionTab = ({ subscription, summary }: SubscriptionTabProps) => {
  const { codeAbonnement, dateExpiration, actif } = subscription;
  // `actif` alone decides the badge: an expiration date in the past doesn't turn it to "Inactif".
  const state = <StatusBadge tone={actif ? "good" : "neutral"}>{actif ? "Actif" : "Inactif"}</StatusBadge>;
  return (
    <BillingSection
      titre="Utilisateurs et abonnement"
      infos="Tarif du plan multiplié par le nombre de membres internes."
      link={{ href: "/tarification", label: "Voir les tarifs" }}
    >
      <Figures
        details={[
          ["Utilisateurs internes", summary.utilisateursFactures],
          ["Montant mensuel", formatAccountingAmount(summary.montantMensuelUSD, "USD")],
          ["Plan", codeAbonnement],
          ["Expiration", dateExpiration ? <EspaceMoment at={dateExpiration} /> : "Non renseignée"],
          ["État", state],
        ]}
      />
    </BillingSection>
  );
};
