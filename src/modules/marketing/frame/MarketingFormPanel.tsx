import { ChevronDown } from "lucide-react";
import { type PropsWithChildren, type ReactNode, useState } from "react";

/** A form’s card. Where the page is narrow it starts folded, so that the list below stays in sight. */
export const MarketingFormPanel = ({ titre, children }: PropsWithChildren<{ titre: string }>) => {
  const [isOpen, setOpen] = useState(false);
  return (
    <section className={`card @max-3xl:py-0 ${isOpen ? "basis-full" : "@max-3xl:grow @3xl:basis-full"} min-w-0`}>
      <h2 className="font-semibold @3xl:text-lg">
        <span className="mb-3 @3xl:block hidden">{titre}</span>
        <button
          type="button"
          aria-expanded={isOpen}
          className="flex @3xl:hidden min-h-11 w-full items-center justify-between gap-1"
          onClick={() => setOpen(!isOpen)}
        >
          {titre}
          <ChevronDown size={20} strokeWidth={1.75} aria-hidden className={isOpen ? "rotate-180" : ""} />
        </button>
      </h2>
      <div className={isOpen ? "@max-3xl:pb-4" : "@max-3xl:hidden"}>{children}</div>
    </section>
  );
};

/** A list with its forms on the right, or above it where there is no room for two columns. */
export const MarketingColumns = ({ aside, children }: PropsWithChildren<{ aside: ReactNode }>) => (
  <div className="grid @5xl:grid-cols-[minmax(0,1fr)_21rem] grid-cols-1 items-start @3xl:gap-6 gap-3">
    <div className="@5xl:order-last flex flex-wrap @3xl:gap-6 gap-2">{aside}</div>
    <section className="flex flex-col gap-3">{children}</section>
  </div>
);
