/*
 * Loads the invitation that the address names by its token, and shows its details with the
 * possible answers, a loading bubble, or an error with a way to try again.
 */
import { CircleX } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AccountNotice } from "../signIn/AccountNotice";
import { InvitationAnswer } from "./InvitationAnswer";
import { InvitationDetails } from "./InvitationDetails";
import { invitationErrorText } from "./invitationErrorText";
import { useInvitation } from "./useInvitation";
import { useInvitationToken } from "./useInvitationToken";

/** What an invited person finds behind the link of the e-mail. */
const InvitationPage = () => {
  const token = useInvitationToken();
  const { data: invitation, error, isFetching, refetch } = useInvitation(token);

  // Data comes before the other states, so a new read in the background, or one that fails,
  // doesn't take away an invitation already on screen.
  if (invitation)
    return (
      <article className="card flex flex-col gap-6 sm:p-6">
        <InvitationDetails invitation={invitation} />
        <InvitationAnswer token={token} invitation={invitation} />
      </article>
    );
  // Testing `isFetching` brings the bubble back during a retry too, in place of the old error.
  if (isFetching) return <LoadingBubble label="Vérification de l’invitation" />;
  return (
    <div className="card sm:p-6">
      <AccountNotice icon={CircleX} title="Invitation inaccessible" text={invitationErrorText(error)}>
        <Button look="main" onClick={() => refetch()}>
          Réessayer
        </Button>
      </AccountNotice>
    </div>
  );
};

export default InvitationPage;
