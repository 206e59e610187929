/*
 * Guides a person from an accepted invitation into the workspace they joined. It goes through the
 * states in a fixed order: still loading, signed out, network failure, workspace not in the list,
 * workspace already active, and last a choice between the new workspace and the current one. Each
 * early return lets the code below it rely on what has been ruled out.
 */
import { CircleCheck } from "lucide-react";
import { invitationAcceptancePath } from "@/core/navigation/applicationNavigation";
import { useRouter } from "@/core/navigation/routerHooks";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { EspaceLogo } from "@/workspace/widgets/EspaceLogo";
import { useEspaceEntrance } from "../espaces/useEspaceEntrance";
import { useEspaceOpening } from "../espaces/useEspaceOpening";
import { signInPath } from "../registration/registrationPaths";
import { AccountNotice } from "../signIn/AccountNotice";
import { useNewSession } from "../signIn/useNewSession";

/** The workspace that a person has just joined, and the ways into it. */
export const AcceptedEspace = ({ espaceId }: { espaceId: number }) => {
  const router = useRouter();
  const { authStatus } = useNewSession();
  const { espaces, contexte, selectionStatus } = useEspaceActive();
  const { enterEspace } = useEspaceEntrance();
  const { isOpening, openEspace } = useEspaceOpening();
  const notice = { icon: CircleCheck, title: "Invitation acceptée" };

  // Both the session and the selection have to settle first. Otherwise a list that is still
  // loading would look like one that lacks the workspace.
  if (authStatus === "checking" || selectionStatus === "loading")
    return <LoadingBubble label="Initialisation de l’espace" />;
  // The membership exists even without a session, so the notice still says that the invitation is
  // accepted. The address of this acceptance goes into the sign-in path, and `replace` keeps the
  // notice out of the browser's history.
  if (authStatus === "anonymous")
    return (
      <AccountNotice
        {...notice}
        text="L’adhésion est enregistrée, mais la session n’est pas active. Connectez-vous avec le compte qui vient d’être créé."
      >
        <Button look="main" onClick={() => router.replace(signInPath(invitationAcceptancePath(espaceId)))}>
          Se connecter
        </Button>
      </AccountNotice>
    );
  // A failure of either read ends here, before the search below could take a list that failed to
  // load for a missing membership. Reloading the page starts both reads again.
  if (authStatus === "networkError" || selectionStatus === "networkError")
    return (
      <AccountNotice {...notice} text="L’adhésion est enregistrée, mais les espaces ne peuvent pas être chargés.">
        <Button look="main" onClick={() => window.location.reload()}>
          Recharger
        </Button>
      </AccountNotice>
    );

  const joined = espaces.find((espace) => espace.espaceId === espaceId);
  // The list loaded but doesn't hold the id from the address, so there is no name or logo to show
  // and nothing to open.
  if (!joined)
    return (
      <AccountNotice {...notice} text="L’espace accepté n’apparaît pas encore dans vos adhésions.">
        <Button look="main" onClick={() => window.location.reload()}>
          Recharger les adhésions
        </Button>
      </AccountNotice>
    );

  const { nom, logoUrl, verified } = joined;
  const name = (
    <VerifiedIdentityName name={nom} verified={verified} identityType="espace" className="whitespace-normal" />
  );
  const logo = <EspaceLogo logoUrl={logoUrl} nom={nom} size={64} />;
  // Undefined when no workspace is active. The comparison below then fails, and the last notice
  // leaves out the button for staying.
  const active = contexte?.espace;
  // The joined workspace is already the active one, so the button only enters it, without the
  // opening step used below.
  if (active?.espaceId === espaceId)
    return (
      <AccountNotice
        role="status"
        media={logo}
        icon={CircleCheck}
        title={<>{name} est prêt</>}
        text="Cet espace est maintenant votre espace actif."
      >
        <Button look="main" onClick={() => enterEspace(joined)}>
          Ouvrir l’espace
        </Button>
      </AccountNotice>
    );
  // Here another workspace is active, or none. While the joined one is opening, the button for
  // staying is disabled, so the two ways can't run against each other.
  return (
    <AccountNotice
      {...notice}
      role="status"
      media={logo}
      text={
        <>
          Vous êtes maintenant membre de <span className="whitespace-nowrap">{name}.</span>{" "}
          {active
            ? "Souhaitez-vous l’ouvrir ou conserver l’espace actuellement actif ?"
            : "Ouvrez cet espace pour commencer."}
        </>
      }
    >
      <Button look="main" busy={isOpening} onClick={() => openEspace(joined)}>
        {isOpening ? "Ouverture…" : "Ouvrir"}
      </Button>
      {active && (
        <Button disabled={isOpening} onClick={() => enterEspace(active)}>
          Rester
        </Button>
      )}
    </AccountNotice>
  );
};
