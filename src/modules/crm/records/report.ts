import type { CrmPartnerStatus } from "@/business/partenaires/records/crmPartner";
import type { CrmOpportunityStage } from "./opportunity";

export const crmReportDimensions = ["stage", "assignee", "source", "status"] as const;
export type CrmReportDimension = (typeof crmReportDimensions)[number];

export type CrmReport = { dimension: CrmReportDimension; rows: { label: string; count: number; amount: number }[] };

export const crmExportSubjects = ["partners", "opportunities", "activities"] as const;
export type CrmExportSubject = (typeof crmExportSubjects)[number];

/** In the order of the file’s columns. */
export const crmExportColumns = {
  partners: ["id", "name", "type", "status", "societe", "email", "telephone", "leadSource", "tags", "responsable"],
  opportunities: ["id", "client", "title", "stage", "montant", "devise", "probabilite", "echeance", "responsable"],
  activities: ["id", "client", "title", "type", "statut", "date", "responsable"],
} as const;

export type CrmExportRow<Subject extends CrmExportSubject> = Record<
  (typeof crmExportColumns)[Subject][number],
  string | number | null
>;

export type CrmExport = {
  subject: CrmExportSubject;
  rows: Record<string, string | number | null>[];
  /** The rows were cut. */
  limited: boolean;
};

export type CrmDashboard = {
  total: number;
  clients: number;
  prospects: number;
  amount: number;
  currency: string;
  weightedAmount: number;
  wonAmount: number;
  won: number;
  lost: number;
  overdueActivities: number;
  unattendedOpportunities: number;
  stages: { stage: CrmOpportunityStage; count: number; amount: number }[];
  monthlyAcquisition: { month: string; total: number }[];
  statuses: { status: CrmPartnerStatus; total: number }[];
  team: { assigneA: number | null; name: string | null; open: number; amount: number; wonAmount: number }[];
};
