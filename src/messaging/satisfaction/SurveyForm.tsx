import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { serviceClientSatisfactionApi } from "../api/serviceClientSatisfactionApi";
import { type SatisfactionReason, satisfactionReasons } from "../records/satisfaction";
import { OptionalField } from "./OptionalField";
import { ScoreChoice } from "./ScoreChoice";

const reasonLabels: Record<SatisfactionReason, string> = {
  speed: "Rapidité",
  answerQuality: "Qualité de la réponse",
  problemResolved: "Problème résolu",
  courtesy: "Qualité de l’échange",
  clarity: "Clarté",
  other: "Autre",
};
const reasonOptions = [
  { value: "", label: "Aucun motif sélectionné" },
  ...satisfactionReasons.map((value) => ({ value, label: reasonLabels[value] })),
];

type SurveyFormProps = { token: string; onStored: () => void };

export const SurveyForm = ({ token, onStored }: SurveyFormProps) => {
  const [score, setScore] = useState<number | null>(null);
  const [reason, setReason] = useState("");
  const [comment, setComment] = useState("");
  const {
    mutate: send,
    isPending: isSending,
    error,
  } = useMutation({
    mutationFn: async () => {
      if (score === null) throw new Error("Sélectionnez une note avant d’envoyer votre avis.");
      await serviceClientSatisfactionApi.submitSatisfaction(token, {
        score,
        reason: satisfactionReasons.find((known) => known === reason) ?? null,
        comment: comment.trim() || null,
      });
    },
    onSuccess: onStored,
  });

  return (
    <form
      className="flex flex-col gap-6"
      onSubmit={(event) => {
        event.preventDefault();
        send();
      }}
    >
      <ScoreChoice score={score} onChoose={setScore} />
      <OptionalField label="Qu’est-ce qui a le plus influencé votre note ?">
        {(id) => <Select id={id} value={reason} onChange={setReason} options={reasonOptions} />}
      </OptionalField>
      <OptionalField label="Un commentaire à nous laisser ?">
        {(id) => (
          <TextArea
            id={id}
            value={comment}
            onChange={setComment}
            placeholder="Votre commentaire"
            maxLength={2000}
            rows={3}
          />
        )}
      </OptionalField>
      {error && (
        <p role="alert" className="text-danger">
          {error.message}
        </p>
      )}
      <Button type="submit" look="main" disabled={score === null} busy={isSending}>
        {isSending ? "Envoi…" : "Envoyer mon avis"}
      </Button>
    </form>
  );
};
