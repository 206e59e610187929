/*
 * Approves or refuses a leave request, with a note. The retained dates start as those requested
 * and can be changed before approval. Both buttons build their decision from the same state and
 * send it through one action, and a button stays disabled while its own decision does not fit the
 * schema. Approving first waits for the date fields to settle, whereas refusing first asks for a
 * confirmation.
 */
import { useState } from "react";
import * as v from "valibot";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useFields } from "@/ui/form/texts/useFields";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { DateInput } from "@/ui/inputs/DateInput";
import { TextArea } from "@/ui/inputs/TextArea";
import { PanelHeading } from "@/ui/page/PanelHeading";
import { type RhLeave, type RhLeaveDecisionInput, rhLeaveDecisionInput } from "../records/followUp";
import { rhApi } from "../rhApi";

/** Grants a request, for its own days or others, or refuses it. The page hides it once the decision is saved. */
export const LeaveDecision = ({ leave }: { leave: RhLeave }) => {
  const [note, setNote] = useState("");
  // The retained dates are held apart from `leave`, whose own dates stay as the reference for
  // telling whether they were changed.
  const [recordedStartsOn, setStart] = useState(leave.startsOn);
  const [recordedEndsOn, setEnd] = useState(leave.endsOn);
  const { texts, element, areSettled } = useFields<HTMLElement>();
  const hasOtherDays = recordedStartsOn !== leave.startsOn || recordedEndsOn !== leave.endsOn;
  // Three things count as unsaved work: a note, a date that differs from the request, and a date
  // field whose text is still unsettled. The last needs its own test, since the dates in state can
  // still equal the requested ones.
  useUnsavedWork(() => note !== "" || hasOtherDays || texts.isUnsettled());
  const decide = useAction((decision: RhLeaveDecisionInput) => rhApi.decideLeave(leave.id, decision), {
    // Null means that no question is asked, so an approval is sent directly.
    confirm: ({ status }) =>
      status === "rejected"
        ? {
            title: "Refuser cette demande de congé ?",
            text: "C’est définitif.",
            confirmButtonText: "Refuser la demande",
            danger: true,
          }
        : null,
    success: "Décision enregistrée.",
    failure: "Opération impossible.",
    invalidates: [["rh"]],
  });

  const approval = { status: "approved", note, recordedStartsOn, recordedEndsOn } as const;
  // If the fields do not settle, the `&&` stops here and nothing is sent.
  const approve = async () => (await areSettled()) && decide.run(approval);
  // A refusal retains no days, so its dates are null even if the person changed them above. For
  // the same reason, the dates typed have no part in whether the refusal is valid.
  const refusal = { status: "rejected", note, recordedStartsOn: null, recordedEndsOn: null } as const;
  // The whole decision is tested, not just the note, so the two buttons can differ: clearing a
  // date bears on the approval but leaves the refusal as it was. A pending action blocks both.
  const isBlocked = (decision: RhLeaveDecisionInput) => decide.isPending || !v.is(rhLeaveDecisionInput, decision);
  return (
    <section ref={element} className="card @container flex flex-col gap-3">
      <PanelHeading>Décision : {leave.employeeName}</PanelHeading>
      <p className="wrap-anywhere whitespace-pre-line">{leave.reason}</p>
      <TextArea
        mode="label"
        label="Motif de la décision"
        placeholder="Expliquez brièvement votre décision."
        required
        disabled={decide.isSending}
        value={note}
        onChange={setNote}
      />
      <fieldset disabled={decide.isSending} className="grid min-w-0 @sm:grid-cols-2 gap-3">
        <FieldTextsProvider texts={texts}>
          <DateInput label="Date de début retenue" required value={recordedStartsOn} onChange={setStart} />
          <DateInput
            label="Date de fin retenue"
            required
            min={recordedStartsOn}
            value={recordedEndsOn}
            onChange={setEnd}
          />
        </FieldTextsProvider>
      </fieldset>
      <div className="flex flex-wrap justify-end gap-2 max-sm:*:flex-1">
        <Button look="danger" disabled={isBlocked(refusal)} onClick={() => decide.run(refusal)}>
          Refuser
        </Button>
        <Button look="main" disabled={isBlocked(approval)} onClick={approve}>
          Approuver et enregistrer
        </Button>
      </div>
    </section>
  );
};
