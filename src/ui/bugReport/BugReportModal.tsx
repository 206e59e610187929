import { type FormEvent, useState } from "react";
import { requestJson } from "@/core/api/apiClient";
import { create } from "@/core/api/requestInits";
import { bugReportSeverities, bugReportTypes } from "@/core/records/bugReports";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { Button } from "../buttons/Button";
import { errorMessageOrFallback } from "../form/valueFormatting";
import { Modal } from "../modal/Modal";
import { bugReportPageContext } from "./bugReportPageContext";

const bugReportSeverityLabels = { low: "Low", medium: "Medium", high: "High", critical: "Critical" };
const bugReportTypeLabels = {
  bug: "Bug",
  affichage: "Affichage",
  blocage: "Blocage",
  donnee_incorrecte: "Donnée incorrecte",
  autre: "Autre",
};

const severityOptions = bugReportSeverities.map((value) => ({ value, label: bugReportSeverityLabels[value] }));
const typeOptions = bugReportTypes.map((value) => ({ value, label: bugReportTypeLabels[value] }));

const emptyReport = { title: "", description: "", severity: "medium", reportType: "bug" };

type BugReportModalProps = { open: boolean; onClose: () => void };

/** Tells the platform's administrators of a problem, with the page on which the person met it. */
export const BugReportModal = ({ open, onClose }: BugReportModalProps) => {
  const [report, setReport] = useState(emptyReport);
  const [isSending, setIsSending] = useState(false);
  const [feedback, setFeedback] = useState<{ error?: string; success?: string }>({});
  useToastFeedback(feedback);

  const change = (changed: Partial<typeof emptyReport>) => {
    setReport((current) => ({ ...current, ...changed }));
    setFeedback({});
  };

  const close = () => {
    if (isSending) return;
    change(emptyReport);
    onClose();
  };

  const send = async (event: FormEvent) => {
    event.preventDefault();
    const title = report.title.trim();
    const description = report.description.trim();
    if (!title || !description) return setFeedback({ error: "Le titre et la description sont obligatoires." });

    setIsSending(true);
    setFeedback({});
    try {
      await requestJson(
        "/bug-reports",
        "include",
        create({ ...bugReportPageContext(), ...report, title, description }),
      );
      setFeedback({ success: "Signalement envoyé aux admins." });
      setReport(emptyReport);
      onClose();
    } catch (failure) {
      setFeedback({ error: errorMessageOrFallback(failure, "Erreur envoi signalement") });
    }
    setIsSending(false);
  };

  return (
    <Modal
      open={open}
      titre="Signaler un bug"
      onClose={close}
      actions={
        <Button look="main" className="btn-principal-plein" type="submit" form="bug-report-form" busy={isSending}>
          {isSending ? "Envoi..." : "Envoyer"}
        </Button>
      }
    >
      <form id="bug-report-form" onSubmit={send} className="ft-grid grid gap-3">
        <Input
          mode="label"
          label="Titre du problème"
          placeholder="Titre du problème"
          required
          value={report.title}
          onChange={({ target }) => change({ title: target.value })}
        />
        <Select
          mode="label"
          label="Gravité"
          placeholder="Sélectionner une gravité"
          required
          options={severityOptions}
          value={report.severity}
          onChange={(severity) => change({ severity })}
        />
        <Select
          mode="label"
          label="Type"
          placeholder="Sélectionner un type"
          required
          options={typeOptions}
          value={report.reportType}
          onChange={(reportType) => change({ reportType })}
        />
        <TextArea
          mode="label"
          label="Description"
          required
          rows={6}
          value={report.description}
          onChange={(description) => change({ description })}
        />
      </form>
    </Modal>
  );
};
