import { ChevronDown, LayoutGrid, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { useState } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { findOpener } from "@/ui/modal/findOpener";
import { Logo } from "@/ui/page/Logo";
import { useHeaderNavItems } from "../useHeaderNavItems";
import { BurgerApplications } from "./BurgerApplications";
import { burgerEntryLook } from "./burgerEntryLook";

/** The links of the header in a panel at the side of the window. */
const BurgerPanel = ({ onClose }: { onClose: () => void }) => {
  const [opener] = useState(findOpener);
  const [showsApplications, setShowsApplications] = useState(false);
  const pathname = useWorkspacePathname();
  const items = useHeaderNavItems();
  return (
    <Dialog.Root open onOpenChange={onClose}>
      <Dialog.Portal>
        <Dialog.Overlay className="fixed inset-0 z-10 bg-veil transition-opacity starting:opacity-0" />
        <Dialog.Content
          aria-describedby={undefined}
          onCloseAutoFocus={() => opener?.focus()}
          className="fixed inset-y-0 left-0 z-10 flex w-80 max-w-[85vw] flex-col gap-1 overflow-y-auto bg-surface px-3 pt-[max(1rem,env(safe-area-inset-top))] pb-[max(1rem,env(safe-area-inset-bottom))] shadow-float outline-none transition-transform starting:-translate-x-full"
        >
          <div className="flex items-center justify-between pl-3">
            <Dialog.Title>
              <Logo className="h-12" />
            </Dialog.Title>
            <Dialog.Close
              aria-label="Fermer"
              className="grid size-11 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink"
            >
              <X size={20} strokeWidth={1.75} aria-hidden />
            </Dialog.Close>
          </div>
          <button
            type="button"
            aria-expanded={showsApplications}
            aria-controls="mobile-applications-panel"
            onClick={() => setShowsApplications(!showsApplications)}
            className={burgerEntryLook}
          >
            <LayoutGrid size={20} strokeWidth={1.75} aria-hidden />
            <span className="flex-1">Applications</span>
            <ChevronDown
              size={18}
              strokeWidth={1.75}
              aria-hidden
              className={`transition-transform ${showsApplications ? "rotate-180" : ""}`}
            />
          </button>
          {showsApplications && <BurgerApplications onChoose={onClose} />}
          {items.map(({ label, href, icon: Icon }) => (
            <CrossHostLink
              key={href}
              href={href}
              onClick={onClose}
              className={`${burgerEntryLook} ${pathname.startsWith(href) ? "active" : ""}`}
            >
              <Icon size={20} strokeWidth={1.75} aria-hidden />
              {label}
            </CrossHostLink>
          ))}
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
};

export default BurgerPanel;
