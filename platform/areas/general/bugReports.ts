/*
 * Takes bug reports from signed-in people and shows them on a page, newest first. A report is
 * checked against one schema, completed with its sender and time, and stored; the page reads the
 * same collection back.
 */
import type { Area } from "@platform/core/area";
import { formatMoment, html, sendPage } from "@platform/core/http/html";
import { choice } from "@platform/core/http/inputs";
import { publicScope, userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { bugReportSeverities, bugReportTypes } from "@/core/records/bugReports";
import { optionalText, parseInput, requiredText } from "@/core/records/inputs";

/**
 * Keys that aren't listed here are dropped, so a body can't set the email or the time of a report.
 */
const bugReportInput = v.object({
  title: requiredText(1000),
  description: requiredText(10_000),
  severity: choice(bugReportSeverities),
  reportType: choice(bugReportTypes),
  pageUrl: requiredText(4000),
  codeModule: optionalText(1000),
  userAgent: optionalText(1000),
});

/**
 * Derived from the schema, so a field added there is stored as well; the page shows it only once
 * its markup is extended.
 */
type BugReport = v.InferOutput<typeof bugReportInput> & { bugReportId: number; email: string; sentAt: string };
const bugReportRecords = collection<BugReport>()("bugReports", "bugReportId");

/** What people report of the application, and the page to read it. */
export const bugReports: Area = ({ get, post }) => {
  // The email comes from the signed-in account, and sentAt from the platform's clock.
  post("/bug-reports", userScope, ({ store, utilisateur: { email }, body }) =>
    store(bugReportRecords).add({ ...parseInput(bugReportInput, body), email, sentAt: now() }),
  );

  get("/bug-reports", publicScope, ({ store, reply }) => {
    // The order rests on the store listing reports as they were added; sentAt is only displayed,
    // not sorted on.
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
    // An empty array would leave the page blank, hence the sentence in its place.
    return sendPage(reply, "Signalements", reports.length > 0 ? reports : html`<p>Aucun problème n’a été signalé.</p>`);
  });
};
