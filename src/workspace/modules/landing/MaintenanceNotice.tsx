/*
 * Shows a maintenance message next to a wrench icon; its `status` role lets screen readers
 * announce it politely.
 */
import { Wrench } from "lucide-react";
import type { PropsWithChildren } from "react";

export const MaintenanceNotice = ({ children }: PropsWithChildren) => (
  <p role="status" className="flex items-center gap-2 rounded-control bg-warning-soft px-3 py-2 font-semibold">
    <Wrench size={18} strokeWidth={1.75} aria-hidden className="shrink-0 text-warning" />
    {children}
  </p>
);
