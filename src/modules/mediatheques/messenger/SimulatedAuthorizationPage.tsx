/*
 * Offers the two outcomes of an authorization and goes back to the Messenger page with either.
 * Accepting hands on the selectionId that this page received; refusing goes back without it, so
 * the parameter's presence is what tells the two answers apart.
 */
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { PageHeader } from "@/ui/page/header/PageHeader";

const messengerPath = "/espace/mediatheques/messenger";

/** Stands in for the social network’s own page, in every build but that of production. */
const SimulatedAuthorizationPage = () => {
  const router = useWorkspaceRouter();
  // A missing parameter becomes an empty text, so the address built on acceptance never carries
  // the word "null".
  const selectionId = useWorkspaceSearchParams().get("selectionId") ?? "";
  return (
    <PageHeader titre="Réseau social simulé" infos="À la place de Facebook, qui n’est pas joint depuis cette machine.">
      <div className="card flex flex-col gap-4">
        <p>Brevantil souhaite voir les Pages que vous gérez, et répondre à leurs messages.</p>
        <div className="flex flex-wrap gap-2">
          <Button
            look="main"
            onClick={() => router.replace(`${messengerPath}?selectionId=${encodeURIComponent(selectionId)}`)}
          >
            Autoriser
          </Button>
          <Button onClick={() => router.replace(messengerPath)}>Refuser</Button>
        </div>
      </div>
    </PageHeader>
  );
};

export default SimulatedAuthorizationPage;
