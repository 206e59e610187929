/*
 * Frames the notice of an accepted invitation in the panels of the sign-in pages, and passes on
 * the workspace's id that it reads from the query of the address.
 */
import { useSearchParams } from "@/core/navigation/routerHooks";
import { AuthPanels } from "../signIn/AuthPanels";
import { AcceptedEspace } from "./AcceptedEspace";
import { readAcceptedEspaceId } from "./readAcceptedEspaceId";

const InvitationAcceptedPage = () => (
  <AuthPanels
    title="Invitation acceptée"
    text="Votre adhésion est enregistrée. Vous pouvez maintenant ouvrir l’espace ou conserver votre contexte actuel."
  >
    <AcceptedEspace espaceId={readAcceptedEspaceId(useSearchParams())} />
  </AuthPanels>
);

export default InvitationAcceptedPage;
