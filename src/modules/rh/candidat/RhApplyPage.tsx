import { BriefcaseBusiness } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { isNotFound } from "@/core/records/apiErrors";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { recruitmentApi } from "../rhApi";
import { ApplicationForm } from "./ApplicationForm";

const texts = { loading: "Chargement de l’offre et de vos documents", errorTitle: "Candidature indisponible" };

const RhApplyPage = () => {
  const id = useRouteId();
  const offer = useLiveQuery(["rh", "jobOffer", id], id ? () => recruitmentApi.offer(id) : null);
  // Documents written in another tab appear when the person comes back to this one.
  const documents = useEspaceQuery(["rh", "recruitmentDocuments"], id ? recruitmentApi.documents : null, {
    refreshOnFocus: true,
  });

  return (
    <PageHeader titre={offer.data ? `Postuler : ${offer.data.title}` : "Postuler"} infos={offer.data?.companyName}>
      {id && !isNotFound(offer.error) ? (
        <QueryView query={offer} {...texts}>
          {() => (
            <QueryView query={documents} {...texts}>
              {(data) => <ApplicationForm offerId={id} documents={data} />}
            </QueryView>
          )}
        </QueryView>
      ) : (
        <EmptyState
          icon={BriefcaseBusiness}
          titre="Candidature indisponible"
          text="Cette offre n’existe pas ou ne reçoit plus de candidatures."
          action={
            <WorkspaceLink href="/espace/tasmio/candidatures" className="btn-blanc">
              Mes candidatures
            </WorkspaceLink>
          }
        />
      )}
    </PageHeader>
  );
};

export default RhApplyPage;
