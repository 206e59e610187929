import { ErrorPage } from "@/ui/page/status/ErrorPage";

type FailureBannerProps = { title: string; error: Error | string | null | undefined; onRetry?: () => unknown };

/** What failed, above what the page still shows. Nothing without an error. */
export const FailureBanner = ({ title, error, onRetry }: FailureBannerProps) =>
  error && (
    <div className="mb-3">
      <ErrorPage
        mode="banner"
        title={title}
        error={typeof error === "string" ? new Error(error) : error}
        showRetry={Boolean(onRetry)}
        onRetry={onRetry}
      />
    </div>
  );
