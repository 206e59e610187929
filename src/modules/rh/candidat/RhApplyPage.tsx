import { BriefcaseBusiness, Send } from "lucide-react";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { isNotFound } from "@/core/records/apiErrors";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { whenSavesEnd } from "@/ui/form/autosave/unsavedDocuments";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { recruitmentApi } from "../rhApi";
import { ApplicationForm } from "./ApplicationForm";

const texts = { loading: "Chargement de l’offre et de vos documents", errorTitle: "Candidature indisponible" };

const myApplicationsLink = (
  <WorkspaceLink href="/espace/tasmio/candidatures" className="btn-blanc">
    Mes candidatures
  </WorkspaceLink>
);

const loadDocuments = async () => {
  await whenSavesEnd();
  return recruitmentApi.documents();
};

const isApplicationSent = async (id: number) =>
  (await recruitmentApi.applications()).some(({ offerId }) => offerId === id);

const RhApplyPage = () => {
  const id = useRouteId();
  const offer = useLiveQuery(["rh", "jobOffer", id], id ? () => recruitmentApi.offer(id) : null);
  // Documents written in another tab appear when the person comes back to this one.
  const documents = useEspaceQuery(["rh", "recruitmentDocuments"], id ? loadDocuments : null, {
    refreshOnFocus: true,
  });
  // Where this fails the form is shown: the platform refuses a second application in any case.
  const isSent = useEspaceQuery(["rh", "isApplicationSent", id], id ? () => isApplicationSent(id) : null, {
    noCache: true,
  });

  return (
    <PageHeader titre={offer.data ? `Postuler : ${offer.data.title}` : "Postuler"} infos={offer.data?.companyName}>
      {id && !isNotFound(offer.error) ? (
        <QueryView query={offer} {...texts}>
          {() => (
            <QueryView query={{ ...documents, isLoading: documents.isLoading || isSent.isLoading }} {...texts}>
              {(data) =>
                isSent.data ? (
                  <EmptyState
                    icon={Send}
                    titre="Candidature déjà envoyée"
                    text="Suivez son avancement dans vos candidatures."
                    action={myApplicationsLink}
                  />
                ) : (
                  <ApplicationForm offerId={id} documents={data} />
                )
              }
            </QueryView>
          )}
        </QueryView>
      ) : (
        <EmptyState
          icon={BriefcaseBusiness}
          titre="Candidature indisponible"
          text="Cette offre n’existe pas ou ne reçoit plus de candidatures."
          action={myApplicationsLink}
        />
      )}
    </PageHeader>
  );
};

export default RhApplyPage;
