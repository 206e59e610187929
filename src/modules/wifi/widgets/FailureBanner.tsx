import { partlySaved } from "@/ui/form/useSchemaForm";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

type FailureBannerProps = { title: string; error: Error | string | null | undefined; onRetry?: () => unknown };

/** What failed, above what the page still shows. Nothing without an error. */
export const FailureBanner = ({ title, error, onRetry }: FailureBannerProps) =>
  error && (
    <div className="mb-3">
      <ErrorPage
        mode="banner"
        // A form says here too what was typed too late to be saved.
        title={String(error).startsWith(partlySaved) ? "Enregistré en partie" : title}
        error={typeof error === "string" ? new Error(error) : error}
        showRetry={Boolean(onRetry)}
        onRetry={onRetry}
      />
    </div>
  );
