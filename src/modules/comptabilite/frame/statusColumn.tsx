import { ServerStatus } from "@/ui/feedback/ServerStatus";
import type { FtTableColumn } from "@/ui/table/FtTable";

type WithStatus = { status: string } | { active: boolean };

/** A record that has no status of its own is active or inactive. */
export const statusOf = (record: WithStatus) => {
  if ("status" in record) return record.status;
  return record.active ? "active" : "inactive";
};

export const statusColumn: FtTableColumn<WithStatus> = {
  key: "status",
  header: "État",
  render: (row) => <ServerStatus status={statusOf(row)} />,
};
