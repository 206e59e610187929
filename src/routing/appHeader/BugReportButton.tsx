import { Bug } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { HeaderIconButton } from "./HeaderIconButton";

const BugReportModal = dynamic(async () => (await import("@/ui/bugReport/BugReportModal")).BugReportModal);

export const BugReportButton = () => {
  /** Undefined until it is first opened: the form's code comes then. */
  const [isOpen, setIsOpen] = useState<boolean>();
  return (
    <>
      <HeaderIconButton label="Signaler un bug" onClick={() => setIsOpen(true)}>
        <Bug size={20} strokeWidth={1.75} aria-hidden />
      </HeaderIconButton>
      {isOpen !== undefined && <BugReportModal open={isOpen} onClose={() => setIsOpen(false)} />}
    </>
  );
};
