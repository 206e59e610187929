import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type SearchResultsProps<Result> = {
  titre: string;
  query: Pick<UseQueryResult<Result[]>, "data" | "error">;
  loadingText: string;
  failureText: string;
  emptyText: string;
  children: (result: Result) => ReactNode;
};

/** What a search found of one kind, or why it shows nothing. */
export const SearchResults = <Result,>({
  titre,
  query: { data, error },
  loadingText,
  failureText,
  emptyText,
  children,
}: SearchResultsProps<Result>) => (
  <section aria-label={titre} className="card flex flex-col gap-2">
    <h2 className="font-semibold text-lg">{titre}</h2>
    {error && (
      <p role="alert" className="text-danger">
        {getErrorMessage(error, failureText)}
      </p>
    )}
    {!data && !error && <p className="text-muted">{loadingText}</p>}
    {data?.length === 0 && <p className="text-muted">{emptyText}</p>}
    {data && data.length > 0 && <ul className="flex flex-col gap-2">{data.map(children)}</ul>}
  </section>
);
