import { ChevronDown } from "lucide-react";
import { useRef, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { headerLinkLook } from "../headerLinkLook";

const ApplicationsPanel = dynamic(() => import("./ApplicationsPanel"));

/** The launcher of the platform's applications. */
export const ApplicationsMenu = () => {
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button
        ref={button}
        type="button"
        aria-expanded={isOpen}
        aria-controls="header-applications-panel"
        onClick={() => setIsOpen(!isOpen)}
        className={headerLinkLook(isOpen)}
      >
        Applications
        <ChevronDown size={16} strokeWidth={1.75} aria-hidden />
      </button>
      {isOpen && <ApplicationsPanel button={button} onClose={() => setIsOpen(false)} />}
    </>
  );
};
