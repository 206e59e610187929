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
    failure: "La demande n’a pas pu être transmise.",
    onSuccess: (request) => setRequestId(request.requestId),
  });
  const label = send.isPending ? "Envoi…" : "Demander ce contenu";
  return (
    <Button look="main" icon={Send} busy={send.isPending} disabled={requestId !== null} onClick={send.run}>
      {requestId === null ? label : "Demande transmise"}
    </Button>
  );
};
