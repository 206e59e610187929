import { LoaderCircle } from "lucide-react";

type LoadingBubbleProps = {
  /** What is loading, for screen readers. */
  label?: string;
  scope?: "content" | "navigation";
};

/** The application's loading indicator: in a corner, and never blocking. */
export const LoadingBubble = ({ label = "Chargement en cours", scope = "content" }: LoadingBubbleProps) => (
  <div
    role="status"
    aria-busy
    aria-live="polite"
    aria-label={label}
    data-loading-bubble={scope}
    className="pointer-events-none fixed right-[max(1rem,env(safe-area-inset-right))] bottom-[max(1rem,env(safe-area-inset-bottom))] z-20 flex items-center gap-2 rounded-full border border-line bg-raised px-3 py-1.5 text-sm shadow-float transition duration-160 max-md:px-4 max-md:py-2 max-md:text-base starting:translate-y-2 starting:opacity-0 in-[.has-mobile-navigation]:max-md:bottom-[calc(82px+env(safe-area-inset-bottom))]"
  >
    <LoaderCircle
      size={18}
      strokeWidth={1.75}
      aria-hidden
      className="animate-[spin_0.7s_linear_infinite] text-accent"
    />
    Chargement…
  </div>
);
