/*
 * Lets a member ask for leave in a dialog, with two dates and a reason, all marked as required.
 * useSchemaForm ties the fields to rhLeaveInput and sends them through rhApi.requestLeave; the
 * caller's onClose then runs, as it does when the dialog is dismissed.
 */
import { DateField } from "@/ui/form/DateField";
import { FormModal } from "@/ui/form/FormModal";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { rhLeaveInput } from "../records/followUp";
import { rhApi } from "../rhApi";

/**
 * Empty text stands for a date not chosen yet; null is not used, as neither date is optional.
 */
const newRequest = { startsOn: "", endsOn: "", reason: "" };

export const LeaveRequestModal = ({ onClose }: { onClose: () => void }) => {
  // The dialog holds no open flag of its own: it is gone once the parent, told by onClose, stops
  // rendering it.
  const form = useSchemaForm(rhLeaveInput, newRequest, {
    latest: undefined,
    submit: rhApi.requestLeave,
    success: "Demande envoyée.",
    failure: "Opération impossible.",
    invalidates: [["rh"]],
    onSuccess: onClose,
  });
  return (
    <FormModal form={form} titre="Demander un congé" submitLabel="Envoyer ma demande" onClose={onClose}>
      <DateField form={form} name="startsOn" label="Date de début souhaitée" required />
      <DateField form={form} name="endsOn" label="Date de fin souhaitée" required />
      <TextAreaField
        form={form}
        name="reason"
        label="Motif de la demande"
        placeholder="Précisez la raison de votre demande de congé."
        required
      />
    </FormModal>
  );
};
