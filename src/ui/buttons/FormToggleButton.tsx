import { Plus, X } from "lucide-react";
import type { PropsWithChildren } from "react";
import { Button } from "./Button";

type FormToggleButtonProps = PropsWithChildren<{ isOpen: boolean; onChange: (isOpen: boolean) => void }>;

/** Opens and closes a form in the page, which keeps what was typed. While it is open, its own button is the main action. */
export const FormToggleButton = ({ isOpen, onChange, children }: FormToggleButtonProps) => (
  <Button
    look={isOpen ? "plain" : "main"}
    icon={isOpen ? X : Plus}
    aria-expanded={isOpen}
    onClick={() => onChange(!isOpen)}
  >
    {isOpen ? "Fermer" : children}
  </Button>
);
