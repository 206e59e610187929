import * as v from "valibot";
import { requestJson } from "@/core/api/apiClient";
import { createOnce } from "@/core/api/requestInits";
import { bugReportSeverities, bugReportTypes, bugSeverityWords, bugTypeWords } from "@/core/records/bugReports";
import { FormModal } from "../form/FormModal";
import { SelectField } from "../form/SelectField";
import { TextAreaField } from "../form/TextAreaField";
import { TextField } from "../form/TextField";
import { useSchemaForm } from "../form/useSchemaForm";
import { toOptions } from "../inputs/options/toOptions";
import { bugReportPageContext } from "./bugReportPageContext";

const text = v.pipe(v.string(), v.trim(), v.nonEmpty("Le titre et la description sont obligatoires."));
const reportInput = v.object({
  title: text,
  description: text,
  severity: v.picklist(bugReportSeverities, "Sélectionnez une gravité."),
  reportType: v.picklist(bugReportTypes, "Sélectionnez un type."),
});

type BugReportModalProps = { open: boolean; onClose: () => void };

/** Tells the platform's administrators of a problem, with the page on which the person met it. */
export const BugReportModal = ({ open, onClose }: BugReportModalProps) => open && <BugReportForm onClose={onClose} />;

const BugReportForm = ({ onClose }: Pick<BugReportModalProps, "onClose">) => {
  const form = useSchemaForm(
    reportInput,
    { title: "", description: "", severity: "medium", reportType: "bug" },
    {
      latest: undefined,
      submit: (report, creationId) =>
        requestJson("/bug-reports", "include", createOnce({ ...bugReportPageContext(), ...report }, creationId)),
      success: "Signalement envoyé aux admins.",
      failure: "Erreur envoi signalement",
      onSuccess: onClose,
    },
  );
  return (
    <FormModal
      form={form}
      titre="Signaler un bug"
      submitLabel={form.isSending ? "Envoi..." : "Envoyer"}
      onClose={onClose}
    >
      <TextField form={form} name="title" label="Titre du problème" placeholder="Titre du problème" required />
      <SelectField
        form={form}
        name="severity"
        label="Gravité"
        placeholder="Sélectionner une gravité"
        required
        options={toOptions(bugSeverityWords)}
      />
      <SelectField
        form={form}
        name="reportType"
        label="Type"
        placeholder="Sélectionner un type"
        required
        options={toOptions(bugTypeWords)}
      />
      <TextAreaField form={form} name="description" label="Description" required rows={6} />
    </FormModal>
  );
};
