import { Banknote, Lock, Pen } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { FormToggleButton } from "@/ui/buttons/FormToggleButton";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { showToast } from "@/ui/toasts/showToast";
import { EmployeeOptions } from "../employes/EmployeeOptions";
import type { RhPayroll } from "../records/payroll";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { PayrollCard } from "./PayrollCard";
import { PayrollEditor } from "./PayrollEditor";
import { usePayrollEditor } from "./usePayrollEditor";

const RhPayrollPage = () => {
  const may = useMay();
  const mayManage = may("rh.payroll.manage") && may("rh.employees.read");
  const payrolls = useRhData("payrolls", rhApi.payrolls);

  const [isEditing, setEditing] = useState(false);
  const editor = usePayrollEditor();
  /** By a colleague: nothing that is typed in it can be saved any more. */
  const isOpenedClosed = payrolls.data?.some(({ id, status }) => id === editor.draftId && status === "closed");
  const toggleEditor = () => {
    if (isEditing && (isOpenedClosed || !editor.hasChanges())) editor.startNew();
    editor.comeBack();
    setEditing(!isEditing);
  };
  const edit = useAction(
    async (payroll: RhPayroll) => {
      editor.openDraft(payroll);
      setEditing(true);
    },
    {
      confirm: () =>
        editor.hasChanges()
          ? {
              title: "Abandonner la saisie en cours ?",
              text: "Les éléments de paie qui ne sont pas enregistrés seront perdus.",
              confirmButtonText: "Abandonner la saisie",
              danger: true,
            }
          : null,
    },
  );
  const close = useAction(({ id }: RhPayroll) => rhApi.closePayroll(id), {
    confirm: ({ startsOn, endsOn }) => ({
      title: `Clôturer la paie du ${formatDate(startsOn)} au ${formatDate(endsOn)} ?`,
      text: "La clôture rend cette paie immuable et déclenche l’écriture comptable si l’intégration est active et configurée.",
      confirmButtonText: "Confirmer la clôture",
      danger: true,
    }),
    success: "Paie clôturée.",
    failure: "Opération impossible.",
    invalidates: [["rh"]],
    onSuccess: (_, { id }) => id === editor.draftId && editor.startNew(),
  });
  const isBusy = close.isPending || editor.form.isPending;
  /** Closing would keep the saved version for good, without the corrections. */
  const askToClose = (payroll: RhPayroll) => {
    if (payroll.id !== editor.draftId || !editor.hasChanges()) return close.run(payroll);
    showToast("error", "Enregistrez d’abord les modifications de ce brouillon.");
    setEditing(true);
  };

  return (
    <PageHeader
      titre="Paie"
      infos="Préparez la paie, vérifiez les montants et clôturez la période."
      action={
        mayManage && (
          <FormToggleButton isOpen={isEditing} onChange={toggleEditor}>
            Préparer une paie
          </FormToggleButton>
        )
      }
    >
      <div className="flex flex-col gap-4 max-sm:gap-2">
        {isEditing && (
          <fieldset disabled={close.isPending || editor.form.isSending} className="min-w-0">
            <EmployeeOptions>{(employees) => <PayrollEditor editor={editor} employees={employees} />}</EmployeeOptions>
          </fieldset>
        )}
        <QueryView
          query={payrolls}
          loading="Chargement des paies"
          errorTitle="Chargement impossible"
          empty={
            <EmptyState
              icon={Banknote}
              titre="Aucune paie"
              text="Chaque période apparaîtra ici, avec ses éléments et ses totaux."
            />
          }
        >
          {(rows) =>
            rows.map((payroll) => (
              <PayrollCard
                key={payroll.id}
                payroll={payroll}
                actions={
                  mayManage &&
                  payroll.status === "draft" && (
                    <div className="flex gap-2">
                      <Button icon={Pen} disabled={isBusy} onClick={() => edit.run(payroll)}>
                        Modifier
                      </Button>
                      <Button icon={Lock} disabled={isBusy} onClick={() => askToClose(payroll)}>
                        Clôturer
                      </Button>
                    </div>
                  )
                }
              />
            ))
          }
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default RhPayrollPage;
