import type { EmailDesign } from "../../records/template";

// All that the template editor asks of the widget in which an e-mail is designed.

export type EmailWidget = {
  loadDesign: (design: EmailDesign) => void;
  exportHtml: () => Promise<{ design: EmailDesign; html: string }>;
};

export type MergeTags = Record<string, { name: string; value: string; sample: string }>;

export type EmailWidgetProps = {
  mergeTags: MergeTags;
  projectId: number | undefined;
  /** Called for each instance of the widget, once it can be used. */
  onReady: (widget: EmailWidget) => void;
  /** Gets the design after each change that a person makes. */
  onEdit: (design: EmailDesign) => void;
};

export const widgetHeight = 620;

export const parseProjectId = (setting: string | undefined) => {
  if (setting === undefined) return undefined;
  const projectId = Number(setting);
  if (!Number.isInteger(projectId) || projectId <= 0) throw new Error("email_unlayer_project_id_invalid");
  return projectId;
};
