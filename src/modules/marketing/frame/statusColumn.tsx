import type { Words } from "@/core/values/words";
import { StatusWord } from "@/ui/feedback/StatusWord";
import type { FtTableColumn } from "@/ui/table/FtTable";

export const statusColumn = (words: Words): FtTableColumn<{ status: string }> => ({
  key: "status",
  header: "Statut",
  label: "",
  render: ({ status }) => <StatusWord words={words} value={status} />,
});
