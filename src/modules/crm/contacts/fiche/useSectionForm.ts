import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";
import type { DefaultValues, FieldValues } from "react-hook-form";
import type { GenericSchema } from "valibot";
import { refreshQueries } from "@/core/api/queryClient";
import { ApiHttpError } from "@/core/records/apiErrors";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { CrmPartner } from "../../records/contact";

type SectionFormOptions<Values, Output> = {
  /** The part of the contact that the section edits, as its form holds it. */
  toValues: (contact: CrmPartner) => DefaultValues<Values>;
  submit: (output: Output, revision: string) => Promise<unknown>;
  failure: string;
  inlineError?: boolean;
};

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The form in which a section of the contact’s page is edited. What was typed outlives a close. */
export const useSectionForm = <Values extends FieldValues, Output>(
  contact: CrmPartner,
  schema: GenericSchema<Values, Output>,
  { toValues, submit, ...options }: NoInfer<SectionFormOptions<Values, Output>>,
) => {
  const queryClient = useQueryClient();
  /** `start` is the contact that the values were copied from. */
  const [draft, setDraft] = useState<{ start: CrmPartner; isOpen: boolean; isOutdated?: boolean } | null>(null);

  // The contact reloads after any write. Its new revision must not carry the draft over a colleague’s change.
  const start = draft?.start ?? contact;
  const { revision } = isSame(toValues(start), toValues(contact)) ? contact : start;

  const form = useSchemaForm(schema, toValues(contact), {
    ...options,
    submit: (output) => submit(output, revision),
    invalidates: [["crm"]],
    onSuccess: () => setDraft(null),
    onError: (error) => {
      const isOutdated = error instanceof ApiHttpError && error.code === "concurrentUpdate";
      if (isOutdated) setDraft({ start, isOpen: true, isOutdated });
    },
  });

  const open = () => {
    if (!draft) form.reset(toValues(contact));
    setDraft({ start, isOpen: true });
  };

  /** A draft that was refused as outdated can never be saved: it gives way to the contact as it is now. */
  const close = () => {
    const isKept = !draft?.isOutdated && !isSame(form.getValues(), toValues(start));
    if (draft?.isOutdated) void refreshQueries(queryClient, ["crm", "partner", contact.id]);
    form.clearError();
    setDraft(isKept ? { start, isOpen: false } : null);
  };

  const isOpen = draft?.isOpen ?? false;
  // A save removes the form, and the focus with it.
  const toggleButton = useRef<HTMLButtonElement>(null);
  const isClosingAfterSave = form.isPending && !isOpen;
  useEffect(() => {
    if (!isClosingAfterSave) return;
    return () => {
      if (document.activeElement === document.body) toggleButton.current?.focus({ preventScroll: true });
    };
  }, [isClosingAfterSave]);

  return {
    form,
    isOpen,
    /** The props of the button that opens and closes the form. */
    toggle: {
      ref: toggleButton,
      children: isOpen ? "Annuler" : "Modifier",
      disabled: form.isPending,
      onClick: isOpen ? close : open,
    },
  };
};
