import type { ComponentProps } from "react";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";

const tones: Record<string, ComponentProps<typeof StatusBadge>["tone"]> = {
  active: "good",
  opt_in: "good",
  published: "good",
  sent: "good",
  queued: "info",
  scheduled: "info",
  sending: "info",
  pending: "warning",
  unsubscribed: "warning",
  failed: "bad",
};

/** A status in the service’s own word: their list is open. */
export const MarketingStatusBadge = ({ status }: { status: string }) => (
  <StatusBadge tone={tones[status]}>{status}</StatusBadge>
);

export const statusColumn: FtTableColumn<{ status: string }> = {
  key: "status",
  header: "status",
  label: "",
  render: ({ status }) => <MarketingStatusBadge status={status} />,
};
