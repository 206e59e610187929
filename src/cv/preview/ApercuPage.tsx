/*
 * Chooses which preview to show from the document type and id in the address. readPreviewRoute
 * turns them into a CV route, a letter route or a problem, and the matching page is loaded only
 * when it is needed. A problem is shown as a banner with a way back.
 */
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { readPreviewRoute } from "./readPreviewRoute";

// A letter needs none of the CV's models and tools, nor a CV the letter's.
const CvPreviewPage = dynamic(() => import("./CvPreviewPage").then((module) => module.CvPreviewPage), {
  loading: () => <LoadingBubble label="Chargement du CV" />,
});
const LetterPreviewPage = dynamic(() => import("./LetterPreviewPage").then((module) => module.LetterPreviewPage), {
  loading: () => <LoadingBubble label="Chargement du document" />,
});

const ApercuPage = () => {
  const { documentType, id } = useWorkspaceParams();
  const route = readPreviewRoute(documentType, id);
  // The routes are told apart by the key they carry, "id" for a CV and "documentId" for a letter.
  // After both tests only the variant with a problem is left, which is why its text can be read
  // below.
  if ("id" in route) return <CvPreviewPage {...route} />;
  if ("documentId" in route) return <LetterPreviewPage {...route} />;
  return (
    <PageHeader titre="Aperçu" backHref="/espace/tasmio">
      <ErrorPage mode="banner" error={new Error(route.problem)} showRetry={false} />
    </PageHeader>
  );
};

export default ApercuPage;
