/*
 * Shows a candidate the applications they have sent, as a table of offer, step and sending date. A
 * single query feeds the page: QueryView receives its loading, error and empty displays, and
 * passes the loaded rows to the table, which draws them through the column list. Nothing is
 * changed from here, and the header's button leads to the offers.
 */
import { Send } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import { type RhCandidateApplication, rhApplicationStatusLabels } from "../records/application";
import { recruitmentApi } from "../rhApi";

/**
 * Declared outside the component, so the array keeps one identity from render to render. The
 * sending date is the record's `createdAt`.
 */
const columns: FtTableColumn<RhCandidateApplication>[] = [
  { key: "offer", header: "Offre", render: ({ offerTitle }) => breakable(offerTitle) },
  {
    key: "status",
    header: "Étape",
    render: ({ status }) => <StatusWord words={rhApplicationStatusLabels} value={status} />,
  },
  { key: "sent", header: "Envoyée le", render: ({ createdAt }) => formatDate(createdAt) },
];

const RhMyApplicationsPage = () => {
  // The loader is passed uncalled, so that the query hook decides when it runs.
  const applications = useEspaceQuery(["rh", "myRecruitmentApplications"], recruitmentApi.applications, {
    noCache: true,
  });
  return (
    <PageHeader
      titre="Mes candidatures"
      infos="Retrouvez les candidatures que vous avez transmises."
      action={
        <WorkspaceLink href="/emplois" className="btn-blanc">
          Consulter les offres
        </WorkspaceLink>
      }
      actionApresMenu
    >
      <QueryView
        query={applications}
        loading="Chargement de vos candidatures"
        errorTitle="Chargement impossible"
        empty={
          <EmptyState
            icon={Send}
            titre="Aucune candidature envoyée"
            text="Choisissez une offre, puis transmettez votre CV : son avancement s’affichera ici."
          />
        }
      >
        {(rows) => <FtTable rows={rows} columns={columns} getRowKey={({ id }) => id} />}
      </QueryView>
    </PageHeader>
  );
};

export default RhMyApplicationsPage;
