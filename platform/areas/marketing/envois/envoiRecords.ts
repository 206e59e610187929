import { collection } from "@platform/core/store";
import type { AutomationInput } from "@/modules/marketing/records/automation";
import type { CampaignInput } from "@/modules/marketing/records/campaign";
import type { ContactDetails } from "@/modules/marketing/records/contact";

/** `authorId` is the member whom the merge keys `user.*` name. */
type Authored = { espaceId: number; authorId: number };

/** Once a campaign has started, its status is read from its e-mails. */
export type StoredCampaign = CampaignInput &
  Authored & { campaignId: number; scheduledAt: string | null; startedAt: string | null };
export const campaigns = collection<StoredCampaign>()("marketingCampaigns", "campaignId");

export type StoredAutomation = AutomationInput & Authored & { automationId: number; createdAt: string };
export const automations = collection<StoredAutomation>()("marketingAutomations", "automationId");

/** An automation runs once for each `eventKey`, such as "invoice:12". */
type StoredRun = { runId: number; espaceId: number; automationId: number; eventKey: string };
export const automationRuns = collection<StoredRun>()("marketingAutomationRuns", "runId");

/** The address is in lower case. An invoice’s customer may be no contact. */
export type Recipient = ContactDetails & { contactId: number | null; partenaireId: number | null };

/** One person’s e-mail. The queue lists those that have a `dueAt` and the log those that have an `attemptedAt`. */
export type StoredEmail = {
  emailId: number;
  espaceId: number;
  campaignId: number | null;
  step: { automationId: number; templateId: number; subject: string | null } | null;
  recipient: Recipient;
  status: "queued" | "sent" | "failed";
  dueAt: string | null;
  attempts: number;
  attemptedAt: string | null;
  /** As it left, like the fields below. */
  subject: string;
  errorMessage: string | null;
  /** Of the secret in its links. */
  tokenHash: string | null;
  /** Where its tracked links lead. */
  links: string[];
  openedAt: string | null;
  clickedAt: string | null;
};
export const marketingEmails = collection<StoredEmail>()("marketingEmails", "emailId");
