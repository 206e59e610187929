import { Send } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { catalogueApi } from "../mediathequesApi";
import type { CatalogueReference } from "../records/catalogue";

/** Asks the library for a work that it doesn't hold, once for as long as the page shows it. */
export const RequestWorkButton = ({ reference }: { reference: CatalogueReference }) => {
  const [idempotencyKey] = useState(() => crypto.randomUUID());
  const [requestId, setRequestId] = useState<number | null>(null);
  const send = useAction(() => catalogueApi.request(reference, idempotencyKey), {
    success: "Demande transmise.",
    failure: "La demande n’a pas pu être transmise.",
    onSuccess: (request) => setRequestId(request.requestId),
  });
  const isSent = requestId !== null;
  const label = send.isPending ? "Envoi…" : "Demander ce contenu";
  return (
    // Disabled, it would lose the focus, and pale, it couldn’t be read.
    <Button
      look={isSent ? "plain" : "main"}
      icon={Send}
      busy={send.isPending}
      aria-disabled={isSent}
      className="aria-disabled:opacity-100"
      onClick={() => isSent || send.run()}
    >
      {isSent ? "Demande transmise" : label}
    </Button>
  );
};
