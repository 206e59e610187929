import { Menu } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";

const BurgerPanel = dynamic(() => import("./BurgerPanel"));

/** The links of the header, where there is no room for them. */
export const BurgerMenu = () => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        aria-label="Menu"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(true)}
        className="burger-btn grid size-11 shrink-0 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink min-[64.0625rem]:hidden"
      >
        <Menu size={20} strokeWidth={1.75} aria-hidden />
      </button>
      {isOpen && <BurgerPanel onClose={() => setIsOpen(false)} />}
    </>
  );
};
