/*
 * Takes the import kind from the query, redirects to the CV import when there is none, and
 * otherwise hands the kind, the pending document type and the background failure flag to
 * `CvImportPanel`.
 */
import { useEffect } from "react";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { cvImportKinds } from "../records/cvImport";
import { parsePendingApplicationType } from "../records/pendingApplicationType";
import { CvImportPanel } from "./CvImportPanel";
import { cvImportLabels } from "./cvImportLabels";

const CvImportPage = () => {
  const query = useWorkspaceSearchParams();
  const pendingType = parsePendingApplicationType(query.get("nextDocumentType"));
  // A missing kind redirects, while a kind that is present but unknown throws below.
  if (!query.has("kind")) return <RedirectToCvImport />;
  const kind = cvImportKinds.find((known) => known === query.get("kind"));
  if (!kind) throw new Error("Type d’import TASMIO invalide.");

  const { pageTitle, pageInfo } = cvImportLabels[kind];
  return (
    <PageHeader titre={pageTitle} infos={pageInfo}>
      <CvImportPanel
        kind={kind}
        pendingType={pendingType}
        backgroundImportFailed={query.get("backgroundImport") === "failed"}
      />
    </PageHeader>
  );
};

const RedirectToCvImport = () => {
  const router = useWorkspaceRouter();
  // `replace` keeps the address without a kind out of the history, so going back doesn't trigger
  // this redirect again.
  useEffect(() => void router.replace("/espace/tasmio/importation-cv?kind=cv"), [router]);
  return <LoadingBubble label="Ouverture de l’importation CV" />;
};

export default CvImportPage;
