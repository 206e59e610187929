import { useState } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { RegistrationRun } from "./RegistrationRun";
import { registrationFlowKey } from "./registrationPaths";
import { requireRedirect } from "./requireRedirect";

type RegistrationFlowProps = {
  /** The secret of the invitation that the new account accepts. */
  invitationToken: string | null;
  /** The id of the place for the other ways to register. */
  socialActionsSlotId?: string;
};

/** A new account in four steps. The platform keeps what is entered, under an id that the address carries. */
export const RegistrationFlow = ({ invitationToken, socialActionsSlotId }: RegistrationFlowProps) => {
  const searchParams = useWorkspaceSearchParams();
  const [email, setEmail] = useState("");
  const draftId = searchParams.get("registrationDraftId");
  const redirect = requireRedirect(searchParams);

  return (
    <RegistrationRun
      key={registrationFlowKey(invitationToken, draftId)}
      {...{ draftId, invitationToken, redirect, socialActionsSlotId, email }}
      onEmailChange={setEmail}
    />
  );
};
