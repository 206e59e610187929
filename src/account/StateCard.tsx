import type { LucideIcon } from "lucide-react";
import type { PropsWithChildren } from "react";

type StateCardProps = PropsWithChildren<{ icon: LucideIcon; isGood?: boolean; title: string }>;

/** How something stands, said in passing: what the person came for comes after it. */
export const StateCard = ({ icon: Icon, isGood = false, title, children }: StateCardProps) => (
  <div className="card flex min-h-25 items-center gap-4">
    <Icon size={24} strokeWidth={1.75} aria-hidden className={`shrink-0 ${isGood ? "text-success" : "text-muted"}`} />
    <div>
      <strong className="font-semibold">{title}</strong>
      {children}
    </div>
  </div>
);
