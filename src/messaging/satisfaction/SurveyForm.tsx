/*
 * Collects a score, an optional reason and an optional comment, and sends them with the token of
 * the survey's link. The schema defines both what the form accepts and the shape of the answer
 * that is submitted. After a successful sending, onStored hands control back to the parent, which
 * decides what to show next.
 */
import * as v from "valibot";
import { optionalText } from "@/core/records/inputs";
import { Button } from "@/ui/buttons/Button";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { serviceClientSatisfactionApi } from "../api/serviceClientSatisfactionApi";
import { type SatisfactionReason, satisfactionReasons } from "../records/satisfaction";
import { ScoreChoice } from "./ScoreChoice";

/**
 * The Record type demands a label for each reason, so adding a reason without one fails the type
 * check.
 */
const reasonLabels: Record<SatisfactionReason, string> = {
  speed: "Rapidité",
  answerQuality: "Qualité de la réponse",
  problemResolved: "Problème résolu",
  courtesy: "Qualité de l’échange",
  clarity: "Clarté",
  other: "Autre",
};
/**
 * The options follow the order of satisfactionReasons, not the order of the labels above.
 */
const reasonOptions = satisfactionReasons.map((value) => ({ value, label: reasonLabels[value] }));

/**
 * Shared by the schema and the text area, so that the typing limit and the check can't drift
 * apart.
 */
const maxCommentLength = 2000;
/**
 * The score has two steps because the form starts with null. Null passes the nullable step, then
 * fails the number step with the French message; 4 passes both, and the submitted score is typed
 * as a plain number.
 */
const answerSchema = v.object({
  score: v.pipe(v.nullable(v.number()), v.number("Sélectionnez une note avant d’envoyer votre avis.")),
  reason: v.nullable(v.picklist(satisfactionReasons)),
  comment: optionalText(maxCommentLength),
});

type SurveyFormProps = { token: string; onStored: () => void };

export const SurveyForm = ({ token, onStored }: SurveyFormProps) => {
  const form = useSchemaForm(
    answerSchema,
    { score: null, reason: null, comment: "" },
    {
      latest: undefined,
      submit: (answer) => serviceClientSatisfactionApi.submitSatisfaction(token, answer),
      onSuccess: onStored,
    },
  );
  // Null keeps the send button disabled until a score is chosen.
  const score = useFormValue(form, "score");

  return (
    <Form form={form} className="flex flex-col gap-6">
      <Field form={form} name="score">
        {({ value, onChange }) => <ScoreChoice score={value} onChoose={onChange} />}
      </Field>
      <SelectField
        form={form}
        name="reason"
        label="Qu’est-ce qui a le plus influencé votre note ? Facultatif"
        placeholder="Aucun motif sélectionné"
        options={reasonOptions}
      />
      <TextAreaField
        form={form}
        name="comment"
        label="Un commentaire à nous laisser ? Facultatif"
        placeholder="Votre commentaire"
        maxLength={maxCommentLength}
        rows={3}
      />
      <Button type="submit" look="main" disabled={score === null} busy={form.isSending}>
        {form.isSending ? "Envoi…" : "Envoyer mon avis"}
      </Button>
    </Form>
  );
};
