/*
 * Draws the note field and the buttons that decide on an application. The buttons come from
 * `rhDecisions[status]`, so the current status sets which moves are offered. The note belongs to
 * the parent, which passes it down and receives the edits, so it outlives this panel. A click
 * sends the chosen status with the note, after a question where that status has one.
 */
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { Input } from "@/ui/inputs/Input";
import { type RhApplicationStatus, type RhDecisionInput, rhDecisions } from "../records/application";
import { rhApi } from "../rhApi";

type DecisionPanelProps = {
  id: number;
  status: RhApplicationStatus;
  note: string;
  onNoteChange: (note: string) => void;
};

/**
 * Keyed by the status asked for, not the current one. "shortlisted" has no entry, so `confirm`
 * answers null for it before looking here; a further decision status needs an entry too.
 */
const questions = {
  accepted: {
    title: "Retenir cette candidature ?",
    text: "Il ne restera qu’à embaucher, ou à refuser.",
    confirmButtonText: "Retenir la candidature",
  },
  rejected: {
    title: "Refuser cette candidature ?",
    text: "C’est définitif.",
    confirmButtonText: "Refuser la candidature",
    danger: true,
  },
};

export const DecisionPanel = ({ id, status, note, onNoteChange }: DecisionPanelProps) => {
  const decide = useAction((decision: RhDecisionInput) => rhApi.decide(id, decision), {
    // After another decision, its button stands where that one was pressed.
    confirm: ({ status }) => (status === "shortlisted" ? null : questions[status]),
    success: "Décision enregistrée.",
    failure: "Opération impossible.",
    invalidates: [["rh"]],
  });
  // The note is tested trimmed but sent as typed: "  " keeps the buttons disabled, while " ok "
  // goes out with its spaces.
  return (
    <section aria-label="Décision" className="card flex flex-col gap-3">
      <Input
        mode="label"
        label="Motif de la décision"
        labelInfo="Il reste dans votre espace : le candidat n’en voit que le résultat."
        required
        maxLength={5000}
        disabled={decide.isSending}
        value={note}
        onChange={({ target }) => onNoteChange(target.value)}
      />
      <div className="flex flex-wrap gap-2 max-sm:*:flex-1">
        {rhDecisions[status].map((decision) => (
          <Button
            key={decision.status}
            look={decision.status === "rejected" ? "danger" : "main"}
            disabled={decide.isPending || !note.trim()}
            onClick={() => decide.run({ status: decision.status, note })}
          >
            {decision.label}
          </Button>
        ))}
      </div>
    </section>
  );
};
