import * as v from "valibot";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { FormCard } from "@/ui/form/FormCard";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { useAccountingAccounts } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { accountPayloadSchema, isExpense, isIncome } from "../records/account";
import { AccountFields } from "./AccountFields";
import { emptyAccountPayload, usualBalanceOf } from "./accountingAccountForm";
import { accountOptions } from "./accountRows";

/** The type can't be corrected once the account has entries. */
const newAccountSchema = v.pipe(
  accountPayloadSchema,
  v.forward(
    v.check(
      ({ accountClass, accountNature }) =>
        !(accountClass.startsWith("6") && isIncome(accountNature)) &&
        !(accountClass.startsWith("7") && isExpense(accountNature)),
      "Un compte de classe 6 est une charge, un compte de classe 7 un produit.",
    ),
    ["accountNature"],
  ),
);

const AccountingAccountCreatePage = () => {
  const router = useAnswerRouter();
  const accounts = useAccountingAccounts();
  const parents = accountOptions(accounts.data ?? []);

  const backToChart = () => router.replace("/espace/comptabilite/accounts");
  const defaults = { ...emptyAccountPayload, accountNature: undefined };
  const form = useSchemaForm(newAccountSchema, defaults, {
    latest: undefined,
    submit: accountingApi.createAccount,
    success: "Compte créé.",
    failure: "Création du compte impossible.",
    invalidates: [["comptabilite", "accounts"]],
    onSuccess: backToChart,
  });

  return (
    <AccountingWorkspace
      title="Nouveau compte"
      description="Ajoutez un compte à votre plan comptable."
      loading={accounts.isLoading}
      error={accounts.error}
    >
      <FormCard form={form} title="Paramètres du compte" submitLabel="Créer le compte" onCancel={backToChart}>
        <AccountFields form={form} onNatureChange={(nature) => form.setValue("normalBalance", usualBalanceOf(nature))}>
          <SelectField form={form} name="parentAccountId" label="Compte parent" placeholder="Aucun" options={parents} />
        </AccountFields>
      </FormCard>
    </AccountingWorkspace>
  );
};

export default AccountingAccountCreatePage;
