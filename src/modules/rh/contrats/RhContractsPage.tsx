/*
 * Shows the recorded contracts in a table and, for those with the rights, a form above it to add
 * another. The header button switches isAdding, which mounts EmployeeOptions; this loads the
 * employees and passes them to ContractForm. The table has its own query, so it loads whether the
 * form is open or not.
 */
import { FileSignature } from "lucide-react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { FormToggleButton } from "@/ui/buttons/FormToggleButton";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import { EmployeeOptions } from "../employes/EmployeeOptions";
import type { RhContract } from "../records/followUp";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { ContractForm, useContractForm } from "./ContractForm";

/**
 * The columns use nothing but the row, so they can live outside the component and keep the same
 * identity between renders.
 */
const columns: FtTableColumn<RhContract>[] = [
  { key: "employee", header: "Employé", render: ({ employeeName }) => breakable(employeeName) },
  { key: "title", header: "Contrat", label: "", render: ({ title }) => breakable(title) },
  { key: "start", header: "Début", render: ({ startsOn }) => formatDate(startsOn) },
  { key: "end", header: "Fin", render: ({ endsOn }) => endsOn && formatDate(endsOn) },
  {
    key: "pay",
    header: "Rémunération",
    isNumber: true,
    // The currency comes from the row itself, so contracts in different currencies can share the
    // column.
    render: ({ remuneration, currency }) => formatAccountingAmount(remuneration, currency),
  },
  {
    key: "notes",
    header: "Conditions",
    label: "",
    isWide: true,
    fullWidth: true,
    // Line breaks typed in the notes are kept, and a long text without spaces may break at any
    // point so as not to widen the table.
    render: ({ notes }) => <span className="wrap-anywhere whitespace-pre-line">{notes}</span>,
  },
];

const RhContractsPage = () => {
  const may = useMay();
  // Both rights are needed: one to manage pay, the other because the form has to load the
  // employees to choose from. With just one of them the button is missing, and since isAdding
  // starts as false, the form stays closed.
  const mayAdd = may("rh.payroll.manage") && may("rh.employees.read");
  const contracts = useRhData("contracts", rhApi.contracts);

  const [isAdding, setAdding] = useState(false);
  // Held by the page and not by the part that isAdding shows. Moved inside it, the state would be
  // lost at each closing, along with what had been typed.
  const form = useContractForm();
  // EmployeeOptions runs its query when mounted, so this page does not ask for the employees until
  // the form is opened.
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
        {isAdding && (
          <EmployeeOptions>{(employees) => <ContractForm form={form} employees={employees} />}</EmployeeOptions>
        )}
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
