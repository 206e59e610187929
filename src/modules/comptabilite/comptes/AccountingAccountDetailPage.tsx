import { Pen, Trash2 } from "lucide-react";
import { useState } from "react";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { useAction } from "@/ui/data/useAction";
import { FormCard } from "@/ui/form/FormCard";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { useAccountingResource } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { BalanceCard } from "../frame/BalanceCard";
import { codeAndName } from "../frame/codeAndName";
import { formatFigure } from "../frame/formatFigure";
import { useAccountingRouteId } from "../frame/useAccountingRouteId";
import { type AccountingAccount, accountPayloadSchema } from "../records/account";
import { AccountFields } from "./AccountFields";
import { accountNatureLabel, emptyAccountPayload, loadAccountPayload, toAccountPayload } from "./accountingAccountForm";

/** Keyed by the id, so that one account’s fields are never saved to another. */
const AccountingAccountDetailPage = () => {
  const accountId = useAccountingRouteId("accountId");
  return <AccountDetail key={accountId} accountId={accountId} />;
};

export default AccountingAccountDetailPage;

const AccountDetail = ({ accountId }: { accountId: number }) => {
  const router = useAnswerRouter();
  const query = useAccountingResource(["account", accountId], () => accountingApi.account(accountId), {
    noCache: true,
  });
  const account = query.data;

  const [isDeleted, setDeleted] = useState(false);
  const deletion = useAction(() => accountingApi.deleteAccount(accountId), {
    confirm: () => ({
      title: "Supprimer définitivement ce compte inutilisé ?",
      confirmButtonText: "Supprimer le compte",
      danger: true,
    }),
    success: "Compte supprimé.",
    failure: "Suppression du compte impossible.",
    inlineError: true,
    invalidates: [["comptabilite", "accounts"]],
    onSuccess: () => {
      setDeleted(true);
      router.replace("/espace/comptabilite/accounts");
    },
  });

  const [isEditing, setEditing] = useState(false);
  const form = useSchemaForm(accountPayloadSchema, emptyAccountPayload, {
    submit: (payload) => {
      deletion.clearError();
      return accountingApi.updateAccount(accountId, payload);
    },
    latest: () => loadAccountPayload(accountId),
    success: "Compte enregistré.",
    failure: "Enregistrement du compte impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: () => setEditing(false),
  });
  const edit = () => {
    if (account) form.reset(toAccountPayload(account));
    setEditing(true);
  };
  const isBusy = form.isPending || deletion.isPending || isDeleted;

  return (
    <AccountingWorkspace
      title={account ? codeAndName(account) : "Compte comptable"}
      description="Consultez le solde de ce compte et gérez ses paramètres."
      actions={
        <>
          <RefreshButton queries={[query]} />
          <Button icon={Pen} title="Modifier" disabled={!account || isBusy} onClick={edit}>
            <span className="max-sm:sr-only">Modifier</span>
          </Button>
          <Button
            icon={Trash2}
            title="Supprimer"
            className="text-danger"
            disabled={!account || isBusy}
            onClick={() => deletion.run()}
          >
            <span className="max-sm:sr-only">Supprimer</span>
          </Button>
        </>
      }
      loading={query.isFetching}
      error={deletion.error ?? query.error}
    >
      {account && <AccountMetrics account={account} />}
      {isEditing && (
        <FormCard form={form} title="Modifier ou désactiver le compte" disabled={isBusy}>
          <AccountFields form={form} />
        </FormCard>
      )}
    </AccountingWorkspace>
  );
};

const AccountMetrics = ({ account }: { account: AccountingAccount }) => (
  <BalanceCard
    balance={formatFigure(account.balance)}
    links={<MovementsLink accountId={account.accountId} />}
    active={account.active}
    details={[
      ["Type de compte", accountNatureLabel(account.accountNature)],
      ["Solde normal", account.normalBalance === "debit" ? "Débit" : "Crédit"],
      ["Lettrage", account.reconciliationEnabled ? "Autorisé" : "Non autorisé"],
    ]}
  />
);

/** Keeps the dates of the trial balance that has led here. */
const MovementsLink = ({ accountId }: { accountId: number }) => {
  const query = new URLSearchParams(useWorkspaceSearchParams());
  query.set("report", "general_ledger");
  query.set("account", String(accountId));
  return (
    <WorkspaceLink href={`/espace/comptabilite/reports?${query}`} className="btn-blanc">
      Voir les mouvements
    </WorkspaceLink>
  );
};
