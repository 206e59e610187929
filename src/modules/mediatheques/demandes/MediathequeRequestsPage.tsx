import { Inbox } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { formatFullName } from "@/core/values/formatFullName";
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { LiveQueryOptions } from "@/ui/data/useLiveQuery";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { libraryApi } from "../mediathequesApi";
import {
  type MediathequeReader,
  type MediathequeRequest,
  requestKindWords,
  requestStatusWords,
} from "../records/requests";
import { Transfers } from "../transferts/Transfers";
import { AcquisitionSuggestions } from "./AcquisitionSuggestions";
import { useRequestActions } from "./useRequestActions";

const columnsFor = (readers: readonly MediathequeReader[]): FtTableColumn<MediathequeRequest>[] => [
  {
    key: "kind",
    header: "Nature",
    isDetail: true,
    render: ({ kind }) => (kind ? wordOf(requestKindWords, kind) : "À qualifier"),
  },
  {
    key: "reader",
    header: "Lecteur",
    label: "",
    render: ({ utilisateurId }) => {
      const reader = readers.find((other) => other.utilisateurId === utilisateurId);
      // Their number tells apart the readers whose name isn't known.
      return (reader && formatFullName(reader)) || `Lecteur ${utilisateurId}`;
    },
  },
  {
    key: "works",
    header: "Contenus",
    label: "",
    isName: true,
    isWide: true,
    render: ({ items }) => items.map(({ titrePrincipal }) => titrePrincipal).join(", "),
  },
  {
    key: "receivedAt",
    header: "Reçue le",
    render: ({ createdAt }) => (
      <span className="whitespace-nowrap">
        <EspaceMoment at={createdAt} />
      </span>
    ),
  },
  {
    key: "status",
    header: "État",
    render: ({ status }) => <StatusWord words={requestStatusWords} value={status} />,
  },
];

/** What readers ask for: the staff qualifies each request, prepares it and hands it over. */
const MediathequeRequestsPage = () => {
  const live: LiveQueryOptions = { refreshOn: ["mediathequeRequestChanged", "connect"] };
  const requests = useEspaceQuery(["mediatheques", "demandes"], libraryApi.requests, live);
  // A new request may be that of a new reader.
  const readers = useEspaceQuery(["mediatheques", "lecteurs"], libraryApi.readers, live);
  const [chosen, setChosen] = useState<{ id: number } | null>(null);
  const prepared = requests.data?.find(({ id }) => id === chosen?.id);
  const menuOf = useRequestActions((id) => setChosen({ id }));

  const panel = useRef<HTMLDivElement>(null);
  // At each choice, also of the same request: below a long list, nobody would see the panel.
  useEffect(() => {
    if (chosen) panel.current?.scrollIntoView();
  }, [chosen]);

  const actions: FtTableColumn<MediathequeRequest> = {
    key: "actions",
    header: "Actions",
    render: (request) => {
      const items = menuOf(request);
      return (
        items.length > 0 && (
          <MenuModal placement="bottom-right" ariaLabel={`Actions sur la demande ${request.id}`} items={items} />
        )
      );
    },
  };
  return (
    <PageHeader
      titre="Demandes de contenus"
      infos="Consultez les demandes reçues et suivez la préparation des contenus."
    >
      <div className="grid gap-6">
        <AcquisitionSuggestions />
        <QueryView
          query={requests}
          loading="Chargement des demandes"
          failure="Les demandes sont inaccessibles."
          empty={<EmptyState icon={Inbox} titre="Aucune demande" text="Les demandes des clients apparaîtront ici." />}
        >
          {(rows) => (
            <FtTable rows={rows} columns={[...columnsFor(readers.data ?? []), actions]} getRowKey={({ id }) => id} />
          )}
        </QueryView>
        {prepared && (
          <div key={prepared.id} ref={panel}>
            <Transfers request={prepared} />
          </div>
        )}
      </div>
    </PageHeader>
  );
};

export default MediathequeRequestsPage;
