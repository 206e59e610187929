import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { catalogueApi } from "../mediathequesApi";
import { useIsLive } from "../ordinateurs/useIsLive";
import type { MediathequeRequest } from "../records/requests";
import { TransferPanel } from "./TransferPanel";

type TransfersProps = {
  /** The computer whose media are shown; without it, the person chooses one. */
  pcId?: string;
  /** The reader's request whose works are copied. */
  request?: MediathequeRequest;
};

/** Copies works from a library's computer to a customer's key, disk or telephone. */
export const Transfers = ({ pcId, request }: TransfersProps) => {
  const overview = useEspaceQuery(["mediatheques", "transferts"], catalogueApi.transfers, {
    refreshOn: ["mediathequeTransfersChanged"],
  });
  const isLive = useIsLive(overview.refetch);

  return (
    <section className="grid gap-4">
      <SectionHeader
        titre={request ? "Préparer le transfert demandé" : "Supports et transferts"}
        infos=""
        repeatsPageTitle={!request}
      />
      <QueryView
        query={overview}
        loading="Chargement des supports"
        errorTitle="Supports inaccessibles"
        failure="Les transferts sont inaccessibles."
      >
        {(data) => <TransferPanel overview={data} isLive={isLive} pcId={pcId} request={request} />}
      </QueryView>
    </section>
  );
};
