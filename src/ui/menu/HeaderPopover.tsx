import { Popover } from "radix-ui";
import type { ComponentProps } from "react";
import { popupLayer } from "../modal/popupLayer";

/** The popover of a header or dock button. */
export const HeaderPopover = ({ className = "", ...content }: ComponentProps<typeof Popover.Content>) => (
  <Popover.Portal>
    <Popover.Content
      sideOffset={8}
      collisionPadding={16}
      className={`${popupLayer} max-h-(--radix-popover-content-available-height) max-w-[calc(100vw-32px)] overflow-y-auto rounded-card border border-line bg-raised shadow-float outline-none transition-opacity starting:opacity-0 ${className}`}
      {...content}
    />
  </Popover.Portal>
);
