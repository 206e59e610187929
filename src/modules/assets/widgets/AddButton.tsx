import { Plus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";

type AddButtonProps = { label: string; disabled?: boolean; onClick: () => void };

/** Opens a creation. */
export const AddButton = ({ label, ...button }: AddButtonProps) => (
  <Button look="main" icon={Plus} title={label} {...button}>
    <ShortLabel>{label}</ShortLabel>
  </Button>
);
