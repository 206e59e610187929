import type { Area } from "@platform/core/area";
import { choice, optionalText, requiredText } from "@platform/core/form";
import { formatMoment, html, sendPage } from "@platform/core/html";
import { publicScope, userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import {
  type BugReportSeverity,
  type BugReportType,
  bugReportSeverities,
  bugReportTypes,
} from "@/core/records/bugReports";

type BugReport = {
  bugReportId: number;
  email: string;
  title: string;
  description: string;
  severity: BugReportSeverity;
  reportType: BugReportType;
  pageUrl: string;
  codeModule: string | null;
  userAgent: string | null;
  sentAt: string;
};
const bugReportRecords = collection<BugReport>()("bugReports", "bugReportId");

/** What people report of the application, and the page to read it. */
export const bugReports: Area = ({ get, post }) => {
  post("/bug-reports", userScope, ({ store, utilisateur: { email }, body }) =>
    store(bugReportRecords).add({
      email,
      title: requiredText(body, "title"),
      description: requiredText(body, "description", 10_000),
      severity: choice(body, "severity", bugReportSeverities),
      reportType: choice(body, "reportType", bugReportTypes),
      pageUrl: requiredText(body, "pageUrl", 4000),
      codeModule: optionalText(body, "codeModule"),
      userAgent: optionalText(body, "userAgent"),
      sentAt: now(),
    }),
  );

  get("/bug-reports", publicScope, ({ store, reply }) => {
    const reports = store(bugReportRecords)
      .all()
      .reverse()
      .map(
        ({ title, description, severity, reportType, email, sentAt, pageUrl, userAgent }) => html`
          <article>
            <h2>${title}</h2>
            <small>${reportType}, ${severity} · ${email}, ${formatMoment(sentAt)}</small>
            <pre>${description}</pre>
            <small>${pageUrl}<br />${userAgent}</small>
          </article>`,
      );
    return sendPage(reply, "Signalements", reports.length > 0 ? reports : html`<p>Aucun problème n’a été signalé.</p>`);
  });
};
