import { RefreshCw } from "lucide-react";
import { Button } from "@/ui/buttons/Button";

type RefreshButtonProps = { queries: readonly { refetch: () => unknown }[] };

/** Reloads a page’s queries. On a phone only its icon shows, which leaves the title’s line to the main action. */
export const RefreshButton = ({ queries }: RefreshButtonProps) => (
  <Button icon={RefreshCw} title="Actualiser" onClick={() => Promise.all(queries.map((query) => query.refetch()))}>
    <span className="max-sm:sr-only">Actualiser</span>
  </Button>
);
