import { formatDate } from "@/ui/format";

/** What tells apart letters with the same title: company, subject and day. A day in words stays as it is. */
export const letterDetails = ({ company, subject, date }: Record<"company" | "subject" | "date", string>) => {
  const day = /^\d{4}-\d\d-\d\d$/.test(date) ? formatDate(date) : date;
  return [company, subject, day].filter(Boolean);
};
