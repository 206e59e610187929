/*
 * Shows the form that creates a monthly sales goal or edits an existing one, depending on whether
 * it is given a goal. Saving goes through one API call in both cases, then refreshes the goal
 * lists and reports the saved month to the caller. The month and the owner can be chosen only at
 * creation; afterwards the target amount alone can be changed.
 */
import { AmountField } from "@/ui/form/AmountField";
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { crmApi } from "../crmApi";
import { toMemberOptions } from "../crmLabels";
import { type CrmGoal, crmGoalInputSchema } from "../records/goal";
import type { CrmMember } from "../records/member";

type CrmGoalModalProps = {
  /** Null for a new one. */
  goal: CrmGoal | null;
  /** The month of a new goal. */
  period: string;
  members: CrmMember[];
  /** After a failed save: the record may have changed meanwhile. */
  onFailure: () => void;
  onClose: () => void;
  onSaved: (period: string) => void;
};

/**
 * Also used by the goals page for a goal without an assignee, so that the table and this choice
 * name it alike.
 */
export const wholeTeam = "Toute l’équipe";

export const CrmGoalModal = ({ goal, period, members, onFailure, onClose, onSaved }: CrmGoalModalProps) => {
  const currency = useAccountingCurrency();
  // A null revision marks a record that was never saved. NaN fits the number type yet is no
  // amount, whereas 0 would look like a target someone had entered.
  const newGoal = { period, assigneA: null, targetAmount: Number.NaN, revision: null };
  // For an existing goal, "latest" fetches its month again and finds it by id; if it is gone from
  // the list, the goal as it was opened is used. A new goal has no stored state to fetch, hence
  // undefined.
  const form = useSchemaForm(crmGoalInputSchema, goal ?? newGoal, {
    submit: crmApi.saveGoal,
    latest: goal ? async () => (await crmApi.goals(goal.period)).find(({ id }) => id === goal.id) ?? goal : undefined,
    success: "L’objectif a été enregistré.",
    failure: "Impossible d’enregistrer l’objectif.",
    invalidates: [["crm", "goals"]],
    // The month comes from the saved record, not from the "period" prop: a goal opened on 2026-01
    // may have been moved to 2026-03 in the form.
    onSuccess: (_, saved) => onSaved(saved.period),
    onError: onFailure,
  });

  const owners = [{ value: "", label: wholeTeam }, ...toMemberOptions(members, goal)];

  return (
    <FormModal
      form={form}
      titre={goal ? "Modifier l’objectif" : "Créer un objectif"}
      submitLabel={form.isSending ? "Enregistrement…" : "Enregistrer l’objectif"}
      onClose={onClose}
    >
      <DateField
        form={form}
        name="period"
        type="month"
        label="Mois de l’objectif"
        min="2000-01"
        max="9998-12"
        disabled={goal !== null}
        required
      />
      <SelectField form={form} name="assigneA" label="Objectif pour" options={owners} disabled={goal !== null} />
      <AmountField form={form} name="targetAmount" label={`Chiffre d’affaires cible (${currency})`} required />
    </FormModal>
  );
};
