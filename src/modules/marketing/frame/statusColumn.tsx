import { ServerStatus } from "@/ui/feedback/ServerStatus";
import type { FtTableColumn } from "@/ui/table/FtTable";

export const statusColumn: FtTableColumn<{ status: string }> = {
  key: "status",
  header: "status",
  label: "",
  render: ({ status }) => <ServerStatus status={status} />,
};
