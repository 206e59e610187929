/*
 * Builds the "État" table column in two forms, for records with a status word and for those with a
 * mere active flag; both render through StatusWord.
 */
import type { Words } from "@/core/values/words";
import { StatusWord } from "@/ui/feedback/StatusWord";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { activeWords } from "../records/fields";

export const statusColumn = (words: Words): FtTableColumn<{ status: string }> => ({
  key: "status",
  header: "État",
  render: ({ status }) => <StatusWord words={words} value={status} />,
});

/**
 * The boolean becomes the text "true" or "false", the value looked up in activeWords.
 */
export const ActiveStatus = ({ active }: { active: boolean }) => <StatusWord words={activeWords} value={`${active}`} />;

/** For a record that has no status of its own. */
export const activeColumn: FtTableColumn<{ active: boolean }> = { key: "status", header: "État", render: ActiveStatus };
