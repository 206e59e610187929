import type { Words } from "@/core/values/words";

export const emailStatusWords = {
  queued: ["En attente", "info"],
  sent: ["Envoyé", "good"],
  failed: ["Échec", "bad"],
} satisfies Words;

/** The log and the queue have no pages: each gives as many rows at most. */
export const mostSendings = 1000;

export type MarketingEmailLog = {
  emailLogId: number;
  email: string;
  subject: string;
  status: string;
  createdAt: string;
  errorMessage: string | null;
};

export type MarketingQueueItem = {
  emailQueueId: number;
  toEmail: string;
  subject: string;
  status: string;
  scheduledAt: string;
  attempts: number;
};
