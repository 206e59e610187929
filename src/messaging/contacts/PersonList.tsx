import type { UseQueryResult } from "@tanstack/react-query";
import type { ComponentProps, ReactNode } from "react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

type PersonListProps<Person> = {
  query: UseQueryResult<Person[]>;
  loadingLabel: string;
  errorTitle: string;
  empty: ComponentProps<typeof EmptyState>;
  /** The `PersonRow` of each. */
  children: (person: Person) => ReactNode;
};

/** People, or why there are none to see. */
export const PersonList = <Person,>({
  query: { data: people, isFetching, isPlaceholderData, error, refetch },
  loadingLabel,
  errorTitle,
  empty,
  children,
}: PersonListProps<Person>) => (
  <div className="flex flex-col gap-4">
    {isFetching && <LoadingBubble label={loadingLabel} />}
    {error && <ErrorPage mode="banner" title={errorTitle} error={error} onRetry={refetch} />}
    {people?.length === 0 && !isPlaceholderData && <EmptyState {...empty} />}
    {people && people.length > 0 && <ul className="card divide-y divide-line py-0">{people.map(children)}</ul>}
  </div>
);
