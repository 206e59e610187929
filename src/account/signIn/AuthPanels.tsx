import type { LucideIcon } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";

type AuthPanelsProps = PropsWithChildren<{ title: string; text: ReactNode; icon?: LucideIcon }>;

/** What a page that leads into an account is for, and the card in which it is done. */
export const AuthPanels = ({ title, text, icon: Icon, children }: AuthPanelsProps) => (
  <>
    <header className="mb-6 text-center">
      {Icon && <Icon size={24} strokeWidth={1.75} aria-hidden className="mx-auto mb-2 text-accent" />}
      <h1 className="text-xl font-semibold sm:text-2xl">{title}</h1>
      <p className="mt-1 text-balance text-muted">{text}</p>
    </header>
    <div className="card sm:p-6">{children}</div>
  </>
);
