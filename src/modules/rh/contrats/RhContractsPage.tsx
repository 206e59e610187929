import { FileSignature } from "lucide-react";
import { useState } from "react";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { FormToggleButton } from "@/ui/buttons/FormToggleButton";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { EmployeeOptions } from "../employes/EmployeeOptions";
import { RhAccess } from "../RhAccess";
import type { RhContract } from "../records/followUp";
import { rhApi } from "../rhApi";
import { useRhData } from "../useRhData";
import { ContractForm } from "./ContractForm";

const columns: FtTableColumn<RhContract>[] = [
  { key: "employee", header: "Employé", render: ({ employeeName }) => employeeName },
  { key: "title", header: "Contrat", label: "", render: ({ title }) => title },
  { key: "start", header: "Début", render: ({ startsOn }) => startsOn },
  { key: "end", header: "Fin", render: ({ endsOn }) => endsOn },
  {
    key: "pay",
    header: "Rémunération",
    isNumber: true,
    render: ({ remuneration, currency }) => `${remuneration} ${currency}`,
  },
  {
    key: "notes",
    header: "Conditions",
    label: "",
    isWide: true,
    fullWidth: true,
    render: ({ notes }) => <span className="whitespace-pre-line">{notes}</span>,
  },
];

const RhContractsPage = () => (
  <RhAccess permission="rh.payroll.read">
    <Contracts />
  </RhAccess>
);

const Contracts = () => {
  const { hasEspacePermission } = useEntitlements();
  const mayAdd = hasEspacePermission("rh.payroll.manage") && hasEspacePermission("rh.employees.read");
  const contracts = useRhData("contracts", rhApi.contracts);

  const [isAdding, setAdding] = useState(false);
  return (
    <PageHeader
      titre="Contrats de travail"
      infos="Retrouvez les contrats de vos employés, leurs dates et les rémunérations convenues."
      action={
        mayAdd && (
          <FormToggleButton isOpen={isAdding} onChange={setAdding}>
            <ShortLabel>Enregistrer un contrat</ShortLabel>
          </FormToggleButton>
        )
      }
    >
      <div className="flex flex-col gap-4 max-sm:gap-2">
        {isAdding && <EmployeeOptions>{(employees) => <ContractForm employees={employees} />}</EmployeeOptions>}
        <QueryView
          query={contracts}
          loading="Chargement des contrats"
          errorTitle="Chargement impossible"
          empty={
            <EmptyState
              icon={FileSignature}
              titre="Aucun contrat"
              text="Les contrats de vos employés apparaîtront ici, avec leurs dates et leurs conditions."
            />
          }
        >
          {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default RhContractsPage;
