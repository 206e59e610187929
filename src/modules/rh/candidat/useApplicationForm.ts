import { useEffect, useEffectEvent, useState } from "react";
import { useWatch } from "react-hook-form";
import type { InferInput } from "valibot";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { unsavedCopies } from "@/core/session/unsavedCopies";
import { isSameValue } from "@/core/values/isSameValue";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { rhApplicationInput } from "../records/application";
import { recruitmentApi } from "../rhApi";

type ApplicationValues = Partial<InferInput<typeof rhApplicationInput>>;

const newApplication: ApplicationValues = { cvId: null, letterId: null, fullName: "", email: "", phone: "" };

/**
 * The application to an offer. What is typed stays on this device until it is sent, and leaving asks nothing: the page
 * itself sends the person away to write their documents.
 */
export const useApplicationForm = (offerId: number) => {
  const router = useAnswerRouter();
  const draft = `${useDocumentOwner()}:application:${offerId}`;
  const [defaults] = useState(
    () => unsavedCopies.find(draft).map(unsavedCopies.read<ApplicationValues>)[0] ?? newApplication,
  );
  const form = useSchemaForm(rhApplicationInput, defaults, {
    latest: undefined,
    submit: async (application, creationId) => {
      await recruitmentApi.apply(offerId, application, creationId);
      // Here, since the page may have been left meanwhile.
      unsavedCopies.find(draft).forEach(unsavedCopies.remove);
    },
    success: "Candidature envoyée.",
    failure: "Transmission impossible.",
    onSuccess: () => {
      form.reset(newApplication);
      router.push("/espace/tasmio/candidatures");
    },
  });

  const values = useWatch({ control: form.control });
  const keep = useEffectEvent((typed: ApplicationValues) => {
    if (isSameValue(typed, newApplication)) unsavedCopies.find(draft).forEach(unsavedCopies.remove);
    else if (unsavedCopies.write(unsavedCopies.keyFor(draft, ""), typed)) form.giveUp();
  });
  useEffect(() => keep(values), [values]);
  return form;
};
