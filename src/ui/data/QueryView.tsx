import type { ReactNode } from "react";
import { ListSkeleton } from "../feedback/ListSkeleton";
import { ErrorPage } from "../page/status/ErrorPage";
import { getErrorMessage } from "../toasts/getErrorMessage";

export const loadFailure = "Les données de cette page n’ont pas pu être chargées.";

type ViewedQuery<Data> = { data: Data | undefined; error: unknown; isLoading: boolean; refetch: () => unknown };

type QueryViewProps<Data> = {
  query: ViewedQuery<Data>;
  /** What is loading, for screen readers: "Chargement des dépôts". */
  loading: string;
  /** The shape of what comes; a list's by default. */
  skeleton?: ReactNode;
  /** The text for an error that has no message, or a function that words every error. */
  failure?: string | ((error: unknown) => string);
  /** The heading of the error, above its message. */
  errorTitle?: string;
  retryLabel?: string;
  /** Shown in place of the children when the data is an empty list. */
  empty?: ReactNode;
  children: (data: Data) => ReactNode;
};

/** A query in its four states. When a reload fails, the error stands above the data that was loaded before. */
export const QueryView = <Data,>({
  query: { data, error, isLoading, refetch },
  loading,
  skeleton = <ListSkeleton />,
  failure = loadFailure,
  errorTitle,
  retryLabel,
  empty,
  children,
}: QueryViewProps<Data>) => {
  if (isLoading) {
    return (
      <div role="status" aria-busy aria-label={loading}>
        {skeleton}
      </div>
    );
  }
  const isEmpty = empty !== undefined && Array.isArray(data) && data.length === 0;
  return (
    <>
      {Boolean(error) && (
        <div className="not-last:mb-4">
          <ErrorPage
            mode="banner"
            title={errorTitle}
            error={new Error(typeof failure === "string" ? getErrorMessage(error, failure) : failure(error))}
            retryLabel={retryLabel}
            onRetry={() => refetch()}
          />
        </div>
      )}
      {data !== undefined && (isEmpty ? empty : children(data))}
    </>
  );
};
