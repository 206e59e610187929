import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { ModulePageLink } from "@/workspace/widgets/ModulePageLink";
import { accountingApi } from "../accountingApi";
import { useAccountingResource } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { BalanceCard } from "../frame/BalanceCard";
import { type AccountingPartner, accountingPartnerTypeWords } from "../records/partner";

export const AccountingPartnerDetail = ({ partnerId }: { partnerId: number }) => {
  const query = useAccountingResource(["partner", partnerId], () => accountingApi.partner(partnerId));
  const partner = query.data;

  return (
    <AccountingWorkspace
      title={partner?.name ?? "Client ou fournisseur"}
      description="Consultez le solde, les factures et les échéances de ce partenaire."
      actions={<RefreshButton queries={[query]} />}
      loading={query.isFetching}
      error={query.error}
    >
      {partner && (
        <BalanceCard
          links={<PartnerLinks {...partner} />}
          balance={formatAccountingAmount(partner.balance, partner.currency)}
          active={partner.active}
          details={[
            [
              "Solde échu",
              <span key="overdue" className={partner.overdueBalance > 0 ? "text-danger" : undefined}>
                {formatAccountingAmount(partner.overdueBalance, partner.currency)}
              </span>,
            ],
            ["Type", wordOf(accountingPartnerTypeWords, partner.partnerType)],
          ]}
        />
      )}
      {partner && <ContactNote partenaireId={partner.partenaireId} />}
    </AccountingWorkspace>
  );
};

const ContactNote = ({ partenaireId }: Pick<AccountingPartner, "partenaireId">) => {
  const { hasModule } = useEntitlements();
  return (
    <p className="text-muted text-sm">
      Téléphone, e-mail et adresse se corrigent dans le CRM
      {!hasModule("crm") && ", que cet espace n’utilise pas encore"}.{" "}
      <ModulePageLink href={`/espace/crm/${partenaireId}`}>Ouvrir sa fiche</ModulePageLink>
    </p>
  );
};

const PartnerLinks = ({ name, partnerType }: AccountingPartner) => {
  const { canAccessHref } = useAccessControl();
  const search = `?${new URLSearchParams({ search: name })}`;
  return (
    <>
      <WorkspaceLink href={`/espace/comptabilite/entries${search}`} className="btn-blanc">
        Voir les écritures
      </WorkspaceLink>
      {partnerType === "customer" && canAccessHref("/espace/facturation") && (
        <WorkspaceLink href={`/espace/facturation${search}`} className="btn-blanc">
          Voir les factures
        </WorkspaceLink>
      )}
    </>
  );
};
