/*
 * Lists the applications received, as a table of candidate, offer and step. The rows come from one
 * query, whose loading, error and empty displays are given to QueryView. The list changes nothing
 * itself: a candidate's name links to the detail page, where decisions are taken.
 */
import { Inbox } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import { type RhApplicationSummary, rhApplicationStatusLabels } from "../records/application";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";

const columns: FtTableColumn<RhApplicationSummary>[] = [
  {
    key: "candidate",
    header: "Candidat",
    // The minimum width matters because `wrap-anywhere` lets a name break between any two letters,
    // so the column could otherwise shrink to almost nothing.
    render: ({ id, fullName }) => (
      <WorkspaceLink href={`/espace/rh/candidatures/${id}`} className="wrap-anywhere block min-w-28 hover:underline">
        {fullName}
      </WorkspaceLink>
    ),
  },
  { key: "offer", header: "Offre", render: ({ offerTitle }) => breakable(offerTitle) },
  {
    key: "status",
    header: "Étape",
    render: ({ status }) => <StatusWord words={rhApplicationStatusLabels} value={status} />,
  },
];

/**
 * The query hook is called within the JSX but still runs unconditionally on each render, as React
 * requires. It must not move into the children function or a condition.
 */
const RhApplicationsPage = () => (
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
