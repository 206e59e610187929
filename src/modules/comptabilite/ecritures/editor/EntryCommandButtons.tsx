import { BookCheck, Copy, Save, Send, Undo2 } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import type { AccountingEntry } from "../../records/entry";
import type { EntryCommand } from "./useEntryCommands";

const buttons = {
  save: { label: "Enregistrer", icon: Save },
  submit: { label: "Soumettre", icon: Send },
  post: { label: "Comptabiliser", icon: BookCheck },
  reverse: { label: "Contrepasser", icon: Undo2 },
  duplicate: { label: "Dupliquer", icon: Copy },
};

export const offeredCommands = (saved: AccountingEntry | null) => {
  const commands: EntryCommand[] = !saved || saved.status === "draft" ? ["save", "submit"] : [];
  if (saved?.validationStatus === "approved") commands.push("post");
  if (saved?.status === "posted" && saved.reversedEntryId === null) commands.push("reverse");
  if (saved) commands.push("duplicate");
  return commands;
};

type EntryCommandButtonsProps = {
  commands: EntryCommand[];
  /** Whether a command is running, or none can yet. */
  isBusy: boolean;
  isPendingFor: (command: EntryCommand) => boolean;
  onRun: (command: EntryCommand) => void;
};

/** For a row that begins at the right: the steps that join after a save then leave "Enregistrer" where it was. */
export const EntryCommandButtons = ({ commands, isBusy, isPendingFor, onRun }: EntryCommandButtonsProps) => {
  const main = commands.includes("save") ? "save" : "post";
  return commands.map((command) => (
    <Button
      key={command}
      icon={buttons[command].icon}
      look={command === main ? "main" : "plain"}
      busy={isPendingFor(command)}
      disabled={isBusy}
      onClick={() => onRun(command)}
    >
      {buttons[command].label}
    </Button>
  ));
};
