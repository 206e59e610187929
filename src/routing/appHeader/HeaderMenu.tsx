import type { LucideIcon } from "lucide-react";
import { Popover } from "radix-ui";
import { type ReactNode, useState } from "react";
import { HeaderPopover } from "@/ui/menu/HeaderPopover";
import { HeaderIconButton } from "./HeaderIconButton";

type HeaderMenuProps = {
  label: string;
  icon: LucideIcon;
  count: number | null;
  /** Draws the panel, which exists only while it is open. */
  children: (close: () => void) => ReactNode;
};

/** An icon of the header with what is new behind it, and the panel that opens from it. */
export const HeaderMenu = ({ label, icon: Icon, count, children }: HeaderMenuProps) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <Popover.Trigger asChild>
        <HeaderIconButton label={label} count={count}>
          <Icon size={20} strokeWidth={1.75} aria-hidden />
        </HeaderIconButton>
      </Popover.Trigger>
      <HeaderPopover align="end" aria-label={label} className="w-100 p-4">
        {children(() => setIsOpen(false))}
      </HeaderPopover>
    </Popover.Root>
  );
};
