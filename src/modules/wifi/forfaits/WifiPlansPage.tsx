import { Gauge, Pen, Plus, Tags } from "lucide-react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type WifiPlan, wifiPlanActivationWords } from "../records/plan";
import { ActiveBadge } from "../widgets/ActiveBadge";
import { useWifiPlans } from "../wifiQueries";
import { PlanLimits, useWorkspaceRouters } from "./PlanLimits";
import { StationTariffsSection } from "./StationTariffsSection";
import { WifiPlanModal } from "./WifiPlanModal";

const activationOf = ({ activationMode }: WifiPlan) => wordOf(wifiPlanActivationWords, activationMode);

const columns: FtTableColumn<WifiPlan>[] = [
  { key: "name", header: "Plan", render: ({ name }) => name },
  { key: "code", header: "Code", render: ({ code }) => code },
  { key: "price", header: "Prix", isNumber: true, render: (plan) => formatAccountingAmount(plan.price, plan.currency) },
  { key: "activation", header: "Activation", render: activationOf },
  { key: "state", header: "État", render: ({ active }) => <ActiveBadge active={active} /> },
];

const WifiPlansPage = () => {
  const plans = useWifiPlans();
  const routers = useWorkspaceRouters();
  const may = useMay();
  const mayManage = may("wifi.settings.manage");
  const { search, setSearch } = useListState();
  const found = searchRows(plans.data ?? [], search, (plan) => [plan.name, plan.code, activationOf(plan)]);

  const [dialog, setDialog] = useState<{ plan?: WifiPlan } | null>(null);
  const [limitedPlan, setLimitedPlan] = useState<WifiPlan | null>(null);

  const newButton = mayManage && (
    <Button look="main" icon={Plus} onClick={() => setDialog({})}>
      <ShortLabel>Nouveau plan</ShortLabel>
    </Button>
  );
  const noPlan = (
    <EmptyState
      isSearch={Boolean(search)}
      icon={Tags}
      isAllowed={mayManage}
      titre="Aucun plan d’accès"
      text="Créez votre première offre Wi‑Fi, puis renseignez sa durée, son quota et ses débits avec l’action de configuration du tarif."
    />
  );
  const actions: FtTableColumn<WifiPlan> = {
    key: "actions",
    header: "Actions",
    render: (plan) => (
      <MenuModal
        placement="bottom-right"
        ariaLabel={`Actions sur le plan ${plan.name}`}
        items={[
          {
            key: "edit",
            label: "Modifier",
            icon: <Pen size={18} strokeWidth={1.75} aria-hidden />,
            onClick: () => setDialog({ plan }),
          },
          {
            key: "limits",
            label: "Durée, quota et débits",
            icon: <Gauge size={18} strokeWidth={1.75} aria-hidden />,
            onClick: () => setLimitedPlan(plan),
          },
        ]}
      />
    ),
  };

  return (
    <PageHeader
      titre="Offres et tarifs Wi‑Fi"
      infos="Définissez les prix, la durée et les limites de connexion de vos offres Wi‑Fi."
      isReadOnly={!mayManage}
      action={newButton}
      actionApresMenu
    >
      <div className="flex flex-col gap-4">
        {limitedPlan && (
          <PlanLimits
            key={limitedPlan.planId}
            plan={limitedPlan}
            routers={routers}
            onClose={() => setLimitedPlan(null)}
          />
        )}
        <SmartInput placeholder="Rechercher un plan" value={search} onSearchChange={setSearch} />
        <QueryView
          query={plans}
          loading="Chargement des plans Wi-Fi"
          errorTitle="Chargement des plans Wi‑Fi impossible"
        >
          {() => {
            if (found.length === 0) return noPlan;
            return (
              <FtTable
                rows={found}
                columns={mayManage ? [...columns, actions] : columns}
                getRowKey={({ planId }) => planId}
              />
            );
          }}
        </QueryView>
        {mayManage && <StationTariffsSection plans={plans.data ?? []} />}
      </div>
      {dialog && (
        <WifiPlanModal
          plan={dialog.plan}
          // No ticket can be made before the router has the plan’s limits.
          onCreated={setLimitedPlan}
          onClose={() => setDialog(null)}
        />
      )}
    </PageHeader>
  );
};

export default WifiPlansPage;
