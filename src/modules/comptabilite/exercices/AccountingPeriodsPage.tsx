import { useState } from "react";
import { useToday } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { DateField } from "@/ui/form/DateField";
import { FormCard } from "@/ui/form/FormCard";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { useAccountingPeriods, useFiscalYears } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { fiscalYearInputSchema, nextFiscalYear, type PeriodInput, periodInputSchema } from "../records/period";
import { PeriodTables } from "./PeriodTables";

const emptyPeriodForm = (today: string): PeriodInput => ({
  fiscalYearId: 0,
  name: "",
  startDate: today,
  endDate: today,
});

const AccountingPeriodsPage = () => {
  const today = useToday();
  const years = useFiscalYears();
  const periods = useAccountingPeriods();
  const yearOptions = (years.data ?? []).map(({ fiscalYearId, name }) => ({ value: fiscalYearId, label: name }));

  const [isYearOpen, setYearOpen] = useState(false);
  const yearForm = useSchemaForm(fiscalYearInputSchema, nextFiscalYear([], today), {
    latest: undefined,
    submit: accountingApi.createFiscalYear,
    success: "Exercice créé.",
    failure: "Création de l’exercice impossible.",
    invalidates: [["comptabilite", "fiscalYears"]],
    onSuccess: () => setYearOpen(false),
  });
  const newYear = () => {
    if (isYearOpen) return;
    yearForm.reset(nextFiscalYear(years.data ?? [], today));
    setYearOpen(true);
  };
  const cancelYear = () => {
    yearForm.reset();
    setYearOpen(false);
  };

  const [isPeriodOpen, setPeriodOpen] = useState(false);
  const periodForm = useSchemaForm(periodInputSchema, emptyPeriodForm(today), {
    latest: undefined,
    submit: accountingApi.createPeriod,
    success: "Période créée.",
    failure: "Création de la période impossible.",
    invalidates: [["comptabilite", "periods"]],
    onSuccess: () => setPeriodOpen(false),
  });
  const newPeriod = () => {
    if (isPeriodOpen) return;
    periodForm.reset(emptyPeriodForm(today));
    setPeriodOpen(true);
  };
  const cancelPeriod = () => {
    periodForm.reset();
    setPeriodOpen(false);
  };

  const card = { takesFocus: true, submitLabel: "Créer", disabled: yearForm.isPending || periodForm.isPending };
  return (
    <AccountingWorkspace
      title="Exercices et périodes"
      description="Définissez vos exercices et leurs périodes comptables."
      actions={
        <>
          <RefreshButton queries={[years, periods]} />
          <Button onClick={newYear}>Nouvel exercice</Button>
          <Button look="main" onClick={newPeriod}>
            Nouvelle période
          </Button>
        </>
      }
      loading={years.isRefetching || periods.isRefetching}
    >
      {isYearOpen && (
        <FormCard form={yearForm} title="Nouvel exercice" {...card} onCancel={cancelYear}>
          <div className="col-span-full">
            <TextField form={yearForm} name="name" label="Nom" required />
          </div>
          <DateField form={yearForm} name="startDate" label="Début" required />
          <DateField form={yearForm} name="endDate" label="Fin" required />
        </FormCard>
      )}
      {isPeriodOpen && (
        <FormCard form={periodForm} title="Nouvelle période" {...card} onCancel={cancelPeriod}>
          <SelectField
            form={periodForm}
            name="fiscalYearId"
            label="Exercice"
            options={[{ value: 0, label: "Sélectionner" }, ...yearOptions]}
            required
          />
          <TextField form={periodForm} name="name" label="Nom" required />
          <DateField form={periodForm} name="startDate" label="Début" required />
          <DateField form={periodForm} name="endDate" label="Fin" required />
        </FormCard>
      )}
      <PeriodTables years={years} periods={periods} />
    </AccountingWorkspace>
  );
};

export default AccountingPeriodsPage;
