import type { UseQueryResult } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { QueryView } from "@/ui/data/QueryView";

type SearchResultsProps<Result> = {
  titre: string;
  query: UseQueryResult<Result[]>;
  loading: string;
  failure: string;
  empty: string;
  /** Shown above the results. */
  alert?: ReactNode;
  children: (result: Result) => ReactNode;
};

/** One section of the search's results. */
export const SearchResults = <Result,>({ titre, empty, alert, children, ...view }: SearchResultsProps<Result>) => (
  <section aria-label={titre} className="card flex flex-col gap-2">
    <h2 className="font-semibold text-lg">{titre}</h2>
    <QueryView
      {...view}
      skeleton={<p className="text-muted">{view.loading}</p>}
      empty={<p className="text-muted">{empty}</p>}
    >
      {(results) => (
        <>
          {alert}
          <ul className="flex flex-col gap-2">{results.map(children)}</ul>
        </>
      )}
    </QueryView>
  </section>
);
