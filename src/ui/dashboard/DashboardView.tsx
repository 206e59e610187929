import type { ReactNode } from "react";
import { LoadingBubble } from "../feedback/LoadingBubble";
import { ErrorPage } from "../page/status/ErrorPage";
import { useToastFeedback } from "../toasts/useToastFeedback";
import { DashboardSkeleton } from "./DashboardSkeleton";

type DashboardViewProps<Data> = {
  /** The module's name, as in "Chargement du tableau de bord Ventes". */
  name: string;
  query: { data: Data | undefined; error: Error | null; isFetching: boolean; refetch: () => unknown };
  children: (data: Data) => ReactNode;
};

/** A dashboard's query in its states. When a reload fails, the last figures stay under a banner. */
export const DashboardView = <Data,>({ name, query, children }: DashboardViewProps<Data>) => {
  const { data, error, isFetching, refetch } = query;
  useToastFeedback({ error: isFetching ? null : error?.message });

  if (data === undefined) {
    const loading = `Chargement du tableau de bord ${name}`;
    return error ? (
      <ErrorPage title={`${loading} impossible`} error={error} onRetry={refetch} />
    ) : (
      <div role="status" aria-busy aria-label={loading}>
        <DashboardSkeleton />
      </div>
    );
  }
  const reloading = `Actualisation du tableau de bord ${name}`;
  return (
    <div className="flex flex-col gap-4">
      {error && isFetching && <LoadingBubble label={reloading} />}
      <ErrorPage mode="banner" title={`${reloading} impossible`} error={isFetching ? null : error} onRetry={refetch} />
      {children(data)}
    </div>
  );
};
