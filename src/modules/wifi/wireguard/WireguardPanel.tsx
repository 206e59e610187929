import type { PropsWithChildren, ReactNode } from "react";
import type { WireguardServerState } from "./useWireguardServer";

type WireguardPanelProps = PropsWithChildren<{
  title: ReactNode;
  /** Controls at the end of the title’s line. */
  right?: ReactNode;
  /** The service answers. */
  highlight?: boolean;
  /** For a table, which brings its own frame. */
  frameless?: boolean;
}>;

export const WireguardPanel = ({
  title,
  right,
  highlight = false,
  frameless = false,
  children,
}: WireguardPanelProps) => (
  <section
    className={`@container flex flex-col gap-3 ${frameless ? "mt-2" : "card"} ${highlight ? "border-success/40" : ""}`}
  >
    <header className="flex flex-wrap items-center justify-between gap-x-3 gap-y-2">
      <h2 className="flex flex-1 flex-wrap items-center gap-x-2 font-semibold text-lg">{title}</h2>
      {right}
    </header>
    {children}
  </section>
);

const dotLooks = { ok: "bg-success motion-safe:animate-pulse", down: "bg-danger", unknown: "bg-field-line" };

export const StatusDot = ({ status }: { status: WireguardServerState["healthStatus"] }) => (
  <span aria-hidden className={`size-2.5 shrink-0 rounded-full ${dotLooks[status ?? "unknown"]}`} />
);
