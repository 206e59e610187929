import { Plus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";

type AddButtonProps = { label: string; disabled?: boolean; onClick: () => void };

/** A page header’s button that opens a creation. A phone shows its icon alone, so that it stays on the title’s line. */
export const AddButton = ({ label, ...button }: AddButtonProps) => (
  <Button look="main" icon={Plus} title={label} {...button}>
    <span className="max-sm:sr-only">{label}</span>
  </Button>
);
