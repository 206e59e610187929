/*
 * Lists the person's workspaces, opens them and follows the one being made. The return path read
 * on the way in picks the introduction, and goes on into the links to the creation form, so that
 * the person can still get back to what they were doing. The opening and the creation each live in
 * their own hook, and this page turns their states into what is shown or disabled.
 */
import { Building2, Plus } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import { purposeOf } from "@/core/navigation/tasmioPublicAccess";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { CreationNotice } from "./CreationNotice";
import { EspaceMembershipList } from "./EspaceMembershipList";
import { espacesHref } from "./espacesHref";
import { useCreationOperation } from "./useCreationOperation";
import { useEspaceEntrance } from "./useEspaceEntrance";
import { useEspaceOpening } from "./useEspaceOpening";

/**
 * Keyed by what `purposeOf` makes of the return path. Without a purpose, the page explains what a
 * workspace is instead.
 */
const purposeTexts = {
  document: "Choisissez ou créez un espace pour enregistrer et télécharger votre document.",
  offer: "Choisissez ou créez un espace pour postuler à cette offre d’emploi.",
  plan: "Choisissez ou créez l’espace pour lequel vous prenez une offre. Vous reviendrez ensuite aux offres.",
};

/** The person's workspaces: each opens on its own host, and a new one begins here. */
const EspacesPage = () => {
  const { espaces, selectionStatus, retry } = useEspaceActive();
  const { returnPath } = useEspaceEntrance();
  const purpose = purposeOf(returnPath);
  const { isOpening, openEspace } = useEspaceOpening();
  // Empty when there is no creation to tell about, and then no notice shows.
  const operation = useCreationOperation();

  // Stays below the hooks, since React needs the same ones in each render. The page of errors then
  // takes the place of the list and of the creation link.
  if (selectionStatus === "networkError")
    return (
      <ErrorPage
        mode="banner"
        title="Mes espaces"
        error={new Error("La liste des espaces n’a pas pu être chargée.")}
        onRetry={() => retry().catch(() => {})}
      />
    );

  // Disables the opening buttons, shows the bubble and holds back "Aucun espace", which would be
  // wrong to say before the list is there.
  const isBusy = isOpening || selectionStatus === "loading";
  // Blocks a second creation while one runs. After a failure the link is back, and a person
  // without a workspace sees both the notice and "Aucun espace".
  const isBeingMade = operation?.status === "running";
  return (
    <PageHeader
      titre="Mes espaces"
      infos={
        purpose
          ? purposeTexts[purpose]
          : "Un espace Brevantil réunit les membres, les informations et les applications de votre organisation dans un environnement de travail dédié."
      }
      actionApresMenu
      action={
        isBeingMade ? (
          <Button disabled>Création en cours</Button>
        ) : (
          <Link href={espacesHref("/creation", { redirect: returnPath })} className="btn-principal">
            <Plus size={20} strokeWidth={1.75} aria-hidden />
            Créer un espace
          </Link>
        )
      }
    >
      <div className="flex flex-col gap-4">
        {operation && (
          <CreationNotice
            operation={operation}
            retryHref={espacesHref("/creation", { redirect: returnPath, retry: "creation" })}
          />
        )}
        {espaces.length > 0 && <EspaceMembershipList espaces={espaces} isOpening={isBusy} onOpen={openEspace} />}
        {espaces.length === 0 && !isBusy && (!operation || operation.status === "failed") && (
          <EmptyState
            titre="Aucun espace"
            text="Vous n'avez pas encore d'espace, profitez-en pour en créer un gratuitement."
            icon={Building2}
          />
        )}
      </div>
      {isBusy && <LoadingBubble label="Chargement des espaces" />}
    </PageHeader>
  );
};

export default EspacesPage;
