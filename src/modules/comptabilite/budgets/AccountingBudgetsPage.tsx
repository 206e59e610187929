/*
 * Lists the budgets as cards and opens the modal that creates one. The budgets and the current
 * fiscal year are read separately: the list doesn't depend on the year, which only provides the
 * dates proposed for a new budget. After a creation, the modal's invalidation refreshes the list,
 * so the page passes nothing back to it.
 */
import { Plus, Target } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { useAccountingBudgets } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { useCurrentFiscalYear } from "../frame/useCurrentFiscalYear";
import { BudgetCard } from "./BudgetCard";
import { BudgetModal } from "./BudgetModal";

const AccountingBudgetsPage = () => {
  const budgets = useAccountingBudgets();
  // May still have no value. The modal is rendered only when this exists and `isAdding` is true,
  // so after an early click it appears once the year is there.
  const year = useCurrentFiscalYear();

  const [isAdding, setAdding] = useState(false);
  const may = useMay();
  // The same right governs this button and the empty state's `isAllowed`, so both offer creation
  // to the same users.
  const newButton = may("comptabilite.create") && (
    <Button look="main" icon={Plus} onClick={() => setAdding(true)}>
      Nouveau budget
    </Button>
  );
  return (
    <AccountingWorkspace
      title="Budgets"
      description="Comparez ce que vous avez prévu à ce qui est comptabilisé."
      actions={newButton}
    >
      <QueryView
        query={budgets}
        loading="Chargement des budgets"
        skeleton={<CardsSkeleton />}
        empty={
          <EmptyState
            icon={Target}
            isAllowed={may("comptabilite.create")}
            titre="Aucun budget"
            text="Fixez un plafond à une charge ou un objectif à un produit, puis suivez le réalisé."
          />
        }
      >
        {(rows) => (
          <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,19rem),1fr))] gap-2 sm:gap-4">
            {rows.map((budget) => (
              <BudgetCard key={budget.budgetId} budget={budget} />
            ))}
          </div>
        )}
      </QueryView>
      {isAdding && year && <BudgetModal year={year} onClose={() => setAdding(false)} />}
    </AccountingWorkspace>
  );
};

export default AccountingBudgetsPage;
