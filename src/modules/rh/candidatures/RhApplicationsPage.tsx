import { Inbox } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { RhAccess } from "../RhAccess";
import type { RhApplicationSummary } from "../records/application";
import { rhApi } from "../rhApi";
import { useRhData } from "../useRhData";
import { RhApplicationStatus } from "./RhApplicationStatus";

const columns: FtTableColumn<RhApplicationSummary>[] = [
  {
    key: "candidate",
    header: "Candidat",
    render: ({ id, fullName }) => (
      <WorkspaceLink href={`/espace/rh/candidatures/${id}`} className="text-accent hover:underline">
        {fullName}
      </WorkspaceLink>
    ),
  },
  { key: "offer", header: "Offre", render: ({ offerTitle }) => offerTitle },
  { key: "status", header: "Étape", render: ({ status }) => <RhApplicationStatus status={status} /> },
];

const RhApplicationsPage = () => (
  <RhAccess permission="rh.applications.read">
    <ApplicationList />
  </RhAccess>
);

const ApplicationList = () => (
  <PageHeader titre="Candidatures" infos="Suivez le parcours des candidats et retrouvez leurs documents transmis.">
    <QueryView
      query={useRhData("applications", rhApi.applications)}
      loading="Chargement des candidatures"
      errorTitle="Chargement impossible"
      empty={
        <EmptyState
          icon={Inbox}
          titre="Aucune candidature"
          text="Les candidatures à vos offres publiées arrivent ici."
        />
      }
    >
      {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
    </QueryView>
  </PageHeader>
);

export default RhApplicationsPage;
