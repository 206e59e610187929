import { ErrorPage } from "@/ui/page/status/ErrorPage";

type FailureBannerProps = { title: string; error: Error | string | null | undefined; onRetry?: () => unknown };

/** So begins what is said of a write that the server may have carried out: nothing above it may say “impossible”. */
const noAnswer = /^Le serveur n’a pas répondu/;

/** What failed, above what the page still shows. Nothing without an error. */
export const FailureBanner = ({ title, error, onRetry }: FailureBannerProps) => {
  if (!error) return null;
  const failure = typeof error === "string" ? new Error(error) : error;
  return (
    <div className="mb-3">
      <ErrorPage
        mode="banner"
        title={noAnswer.test(failure.message) ? "Réponse non reçue" : title}
        error={failure}
        showRetry={Boolean(onRetry)}
        onRetry={onRetry}
      />
    </div>
  );
};
