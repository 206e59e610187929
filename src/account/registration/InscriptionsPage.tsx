/*
 * Gives SocialSignIn and RegistrationFlow the same slot id, so that both refer to one place.
 */
import { SocialSignIn } from "../social/SocialSignIn";
import { RegistrationFlow } from "./RegistrationFlow";

const slotId = "registration-social-actions";

const InscriptionsPage = () => (
  <SocialSignIn slotId={slotId}>
    <RegistrationFlow invitationToken={null} socialActionsSlotId={slotId} />
  </SocialSignIn>
);

export default InscriptionsPage;
