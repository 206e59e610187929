/*
 * Writes a date range as a French phrase, start before end.
 */
import { formatDate } from "@/ui/format";
import type { DateRange } from "../records/period";

export const formatDateRange = ({ startDate, endDate }: DateRange) =>
  `Du ${formatDate(startDate)} au ${formatDate(endDate)}`;
