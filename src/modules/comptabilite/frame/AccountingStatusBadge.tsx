import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";

const statusesByTone = [
  ["good", ["posted", "approved", "active", "open", "matched"]],
  ["warning", ["pending", "pending_validation", "draft", "partially_matched"]],
  ["bad", ["rejected", "reversed", "closed"]],
] as const;

/** A status as the server names it. */
export const AccountingStatusBadge = ({ status }: { status: string }) => {
  const tone = statusesByTone.find(([, statuses]) => statuses.some((known) => known === status))?.[0];
  return <StatusBadge tone={tone}>{status}</StatusBadge>;
};

type WithStatus = { status: string } | { active: boolean };

/** A record that has no status of its own is active or inactive. */
export const statusOf = (record: WithStatus) => {
  if ("status" in record) return record.status;
  return record.active ? "active" : "inactive";
};

export const statusColumn: FtTableColumn<WithStatus> = {
  key: "status",
  header: "État",
  render: (row) => <AccountingStatusBadge status={statusOf(row)} />,
};
