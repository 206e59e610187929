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

/** For the end of the form. From the right, so that the steps that join after a save leave "Enregistrer" where it was. */
export const closingCommands = (commands: EntryCommand[]) =>
  commands.filter((command) => command !== "duplicate").reverse();

type EntryCommandButtonsProps = {
  commands: EntryCommand[];
  /** Whether a command is running, or none can yet. */
  isBusy: boolean;
  isPendingFor: (command: EntryCommand) => boolean;
  onRun: (command: EntryCommand) => void;
};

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
