import type { PropsWithChildren, ReactNode } from "react";

type OperationPanelProps = PropsWithChildren<{ title: string; description: string; actions?: ReactNode }>;

/** The content of a tab of an operation's form, under its title. */
export const OperationPanel = ({ title, description, actions, children }: OperationPanelProps) => (
  <section className="card flex flex-col gap-4">
    <header className="flex flex-wrap items-start justify-between gap-2">
      <div className="min-w-0">
        <h3 className="font-semibold text-lg">{title}</h3>
        <p className="text-muted">{description}</p>
      </div>
      {actions}
    </header>
    {children}
  </section>
);
