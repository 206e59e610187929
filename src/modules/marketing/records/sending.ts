import type { Words } from "@/core/values/words";

export const emailStatusWords = {
  queued: ["En attente", "info"],
  sent: ["Envoyé", "good"],
  failed: ["Échec", "bad"],
} satisfies Words;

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
