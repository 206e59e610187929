/*
 * Renders the sign-up flow for someone who opened an invitation link, passing on the token from
 * the route; without a token the hook throws during render.
 */
import { RegistrationFlow } from "../registration/RegistrationFlow";
import { AuthPanels } from "../signIn/AuthPanels";
import { useInvitationToken } from "./useInvitationToken";

const InvitationRegistrationPage = () => (
  <AuthPanels
    title="Rejoignez votre équipe"
    text="Créez votre identité personnelle, puis acceptez l’invitation de l’espace avec la même adresse email."
  >
    <RegistrationFlow invitationToken={useInvitationToken()} />
  </AuthPanels>
);

export default InvitationRegistrationPage;
