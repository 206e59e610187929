import { RefreshCw, TriangleAlert } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { Logo } from "../Logo";

type ErrorPageProps = {
  /** Stands in place of a page that could not be loaded, or in the page when a part of it failed. */
  mode?: "fullscreen" | "banner";
  /** What went wrong; null hides the panel. */
  error: unknown;
  title?: string;
  /** Whether something else has told it to screen readers. */
  isTold?: boolean;
  retryLabel?: string;
  onRetry?: () => unknown;
  showRetry?: boolean;
};

const readMessage = (error: unknown) => {
  const message = error instanceof Error ? error.message.trim() : "L’application a reçu une erreur non conforme.";
  if (!message) throw new Error("Le composant d’erreur a reçu un message vide.");
  return message;
};

/** Says what failed and offers to try again. */
export const ErrorPage = ({
  mode = "fullscreen",
  error,
  title = "Erreur",
  isTold = false,
  retryLabel = "Réessayer",
  onRetry,
  showRetry = true,
}: ErrorPageProps) => {
  const router = useWorkspaceRouter();
  if (error === null) return null;

  const isBanner = mode === "banner";
  return (
    <section
      {...(!isTold && { role: "alert", "aria-live": "assertive" })}
      className={`app-error app-error--${mode} ${isBanner ? "@container" : "grid min-h-[60dvh] place-items-center"}`}
    >
      <div
        className={
          isBanner
            ? "flex items-center gap-3 rounded-card border border-danger/40 bg-danger-soft p-4 @max-md:flex-wrap"
            : "card flex w-full max-w-md flex-col items-center gap-3 p-8 text-center"
        }
      >
        {isBanner ? (
          <TriangleAlert size={22} strokeWidth={1.75} aria-hidden className="shrink-0 text-danger" />
        ) : (
          <Logo className="mb-2 w-40" />
        )}
        <div className="min-w-0 flex-1 wrap-anywhere">
          <h2 className={isBanner ? "font-semibold" : "text-lg font-semibold"}>{title}</h2>
          <p className={isBanner ? "" : "mt-1 text-balance text-muted"}>{readMessage(error)}</p>
        </div>
        {showRetry && (
          <Button
            look="main"
            icon={RefreshCw}
            className={`app-error-retry ${isBanner ? "@max-md:w-full" : "mt-3"}`}
            onClick={() => (onRetry ? onRetry() : router.refresh())}
          >
            {retryLabel}
          </Button>
        )}
      </div>
    </section>
  );
};
