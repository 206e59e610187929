/*
 * Shows past evaluations as cards that unfold and, for those with the rights, a form above them to
 * write a new one. Opening the form mounts EmployeeOptions, which loads the employees and hands
 * them to EvaluationForm. The evaluations come from a separate query and are rendered by the
 * Evaluation component below.
 */
import { ClipboardCheck } from "lucide-react";
import { useState } from "react";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { FormToggleButton } from "@/ui/buttons/FormToggleButton";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { EmployeeOptions } from "../employes/EmployeeOptions";
import type { RhEvaluation } from "../records/followUp";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { EvaluationForm, useEvaluationForm } from "./EvaluationForm";

const RhEvaluationsPage = () => {
  const may = useMay();
  // Writing an evaluation also needs the right to read employees, because the form starts from a
  // choice among them. Offering the button without it would lead to a list that cannot be loaded.
  const mayAdd = may("rh.evaluations.manage") && may("rh.employees.read");
  const evaluations = useRhData("evaluations", rhApi.evaluations);

  const [isAdding, setAdding] = useState(false);
  // Called in the page so that an evaluation half written survives closing the form: the toggle
  // removes the fields, not this state.
  const form = useEvaluationForm();
  return (
    <PageHeader
      titre="Évaluations professionnelles"
      infos="Préparez les évaluations de vos employés et retrouvez les bilans précédents."
      action={
        mayAdd && (
          <FormToggleButton isOpen={isAdding} onChange={setAdding}>
            <ShortLabel>Réaliser une évaluation</ShortLabel>
          </FormToggleButton>
        )
      }
    >
      <div className="flex flex-col gap-4 max-sm:gap-2">
        {isAdding && (
          <EmployeeOptions>{(employees) => <EvaluationForm form={form} employees={employees} />}</EmployeeOptions>
        )}
        <QueryView
          query={evaluations}
          loading="Chargement des évaluations"
          errorTitle="Chargement impossible"
          empty={
            <EmptyState
              icon={ClipboardCheck}
              titre="Aucune évaluation"
              text="Les bilans de vos employés apparaîtront ici, avec les objectifs convenus."
            />
          }
        >
          {(rows) => rows.map((evaluation) => <Evaluation key={evaluation.id} {...evaluation} />)}
        </QueryView>
      </div>
    </PageHeader>
  );
};

/**
 * The browser opens and closes the details element itself, so no state is needed and several cards
 * can be open at once. Both texts keep the line breaks they were typed with.
 */
const Evaluation = ({ employeeName, period, assessment, objectives, createdAt }: RhEvaluation) => {
  // createdAt is formatted in a given time zone because the same moment can fall on two dates:
  // 22:30 UTC is already 01:30 the next day at UTC+3. Without the zone, the day shown could depend
  // on the reader's device.
  const timeZone = useTimeZone();
  return (
    <details className="card max-sm:p-3">
      <summary className="wrap-anywhere justify-between font-semibold">
        {employeeName} · {period}
      </summary>
      <div className="wrap-anywhere mt-3 flex flex-col gap-3">
        <p className="whitespace-pre-line">{assessment}</p>
        <div>
          <h2 className="font-semibold">Objectifs</h2>
          <p className="whitespace-pre-line">{objectives}</p>
        </div>
        <p className="text-muted text-sm">Enregistrée le {formatDate(createdAt, { timeZone })}</p>
      </div>
    </details>
  );
};

export default RhEvaluationsPage;
