import { useState } from "react";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { FormModal } from "@/ui/form/FormModal";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { crmApi } from "../../crmApi";
import { type CrmInterlocutor, crmInterlocutorInputSchema } from "../../records/contact";

type CrmInterlocutorDialogProps = {
  partnerId: number;
  /** The interlocutor to edit; none for a new one. */
  interlocutor?: CrmInterlocutor;
  /** After a failed save: the record may have changed meanwhile. */
  onFailure: () => void;
  onClose: () => void;
};

const newInterlocutor = { name: "", role: "", email: "", telephone: "", mobile: "", isPrimary: false };

export const CrmInterlocutorDialog = ({ partnerId, interlocutor, onFailure, onClose }: CrmInterlocutorDialogProps) => {
  const [requestKey] = useState(() => crypto.randomUUID());
  const form = useSchemaForm(crmInterlocutorInputSchema, interlocutor ?? newInterlocutor, {
    submit: (input) =>
      interlocutor
        ? crmApi.updateContact(partnerId, interlocutor.id, { ...input, revision: interlocutor.revision })
        : crmApi.createContact(partnerId, { ...input, requestKey }),
    failure: "Enregistrement de l’interlocuteur impossible.",
    invalidates: [["crm", "contacts", partnerId]],
    onSuccess: onClose,
    onError: onFailure,
  });

  return (
    <FormModal
      form={form}
      titre={interlocutor ? "Modifier l’interlocuteur" : "Nouvel interlocuteur"}
      submitLabel={form.isPending ? "Enregistrement…" : "Enregistrer"}
      onClose={onClose}
    >
      <TextField form={form} name="name" label="Nom" maxLength={160} required />
      <TextField form={form} name="role" label="Fonction" maxLength={120} />
      <TextField form={form} name="email" label="Email" type="email" maxLength={180} />
      <div className="grid gap-3 sm:grid-cols-2">
        <PhoneField form={form} name="telephone" label="Téléphone" defaultCountry="mg" />
        <PhoneField form={form} name="mobile" label="Mobile" defaultCountry="mg" />
      </div>
      <CheckboxField form={form} name="isPrimary" label="Interlocuteur principal" />
    </FormModal>
  );
};
