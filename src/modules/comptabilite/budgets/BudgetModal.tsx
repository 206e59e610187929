/*
 * Creates a budget for one account over a range of dates. The form exists from the first render,
 * while the accounts are still loading; only the account field waits for them, behind a disabled
 * copy of itself. The other fields can be filled in meanwhile.
 */
import { QueryView } from "@/ui/data/QueryView";
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { useAccountingAccounts } from "../accountingQueries";
import { accountOptions } from "../comptes/accountRows";
import { type AccountingAccount, isExpense, isIncome } from "../records/account";
import { budgetInputSchema } from "../records/budget";
import type { DateRange } from "../records/period";

/**
 * Keeps the active accounts whose nature is an expense or an income. Accounts of other natures
 * never reach the options, nor do inactive ones.
 */
const canBeBudgeted = ({ active, accountNature }: AccountingAccount) =>
  active && (isExpense(accountNature) || isIncome(accountNature));

type BudgetModalProps = {
  /** The dates that are proposed. */
  year: DateRange;
  /**
   * Runs after a successful creation as well as when the modal is dismissed.
   */
  onClose: () => void;
};

export const BudgetModal = ({ year, onClose }: BudgetModalProps) => {
  const accounts = useAccountingAccounts();
  // Spreading `year` fills startDate and endDate, which the user can still change. accountId
  // starts as null, so no account is chosen on the user's behalf.
  const newBudget = { name: "", accountId: null, plannedAmount: 0, ...year };
  // A new budget affects more than its own list, so the whole "comptabilite" prefix is invalidated
  // rather than the "budgets" key alone.
  const form = useSchemaForm(budgetInputSchema, newBudget, {
    latest: undefined,
    submit: accountingApi.createBudget,
    success: "Budget créé.",
    failure: "Création du budget impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: onClose,
  });

  // The select and its placeholder while loading use the same name and label, so the form keeps
  // its layout when the accounts arrive. An emptied amount field counts as 0, as `whenEmpty` says.
  return (
    <FormModal form={form} titre="Nouveau budget" submitLabel="Créer le budget" onClose={onClose}>
      <TextField form={form} name="name" label="Nom" placeholder="Publicité de l’année" required />
      <QueryView
        query={accounts}
        loading="Chargement des comptes"
        skeleton={<SelectField form={form} name="accountId" label="Compte" required disabled />}
      >
        {(rows) => (
          <SelectField
            form={form}
            name="accountId"
            label="Compte"
            placeholder="Sélectionner un compte"
            options={accountOptions(rows.filter(canBeBudgeted))}
            required
          />
        )}
      </QueryView>
      <AmountField form={form} name="plannedAmount" label="Montant prévu" whenEmpty={0} required />
      <div className="grid grid-cols-2 gap-3">
        <DateField form={form} name="startDate" label="Début" required />
        <DateField form={form} name="endDate" label="Fin" required />
      </div>
    </FormModal>
  );
};
