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
