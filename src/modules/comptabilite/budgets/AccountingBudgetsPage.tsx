import { Plus, Target } from "lucide-react";
import { useState } from "react";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { useAccountingBudgets } from "../useAccountingResources";
import { BudgetCard } from "./BudgetCard";
import { BudgetModal } from "./BudgetModal";

const AccountingBudgetsPage = () => {
  const budgets = useAccountingBudgets();

  const [isAdding, setAdding] = useState(false);
  const newButton = useAccessControl().canAccessPermission("comptabilite.create") && (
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
            titre="Aucun budget"
            text="Fixez un plafond à une charge ou un objectif à un produit, puis suivez le réalisé."
            action={newButton}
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
      {isAdding && <BudgetModal onClose={() => setAdding(false)} />}
    </AccountingWorkspace>
  );
};

export default AccountingBudgetsPage;
