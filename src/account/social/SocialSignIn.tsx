import { Activity, type PropsWithChildren, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { SocialAuthEntryProps } from "./SocialAuthEntry";

/** The form never waits for the providers. */
const GoogleAuthEntry = dynamic(() => import("./GoogleAuthEntry").then((module) => module.GoogleAuthEntry));
const FacebookAuthEntry = dynamic(() => import("./FacebookAuthEntry").then((module) => module.FacebookAuthEntry));

type SocialSignInProps = PropsWithChildren<{ slotId: string } & Pick<SocialAuthEntryProps, "onSignedIn">>;

/**
 * The providers' ways in, around the form that holds their buttons in its slot. A question of theirs takes the form's
 * place; what was typed there is back when the person gives up.
 */
export const SocialSignIn = ({ slotId, onSignedIn, children }: SocialSignInProps) => {
  const [isGoogleActive, setGoogleActive] = useState(false);
  const [isFacebookActive, setFacebookActive] = useState(false);
  return (
    <>
      <GoogleAuthEntry buttonTargetId={slotId} onFlowActiveChange={setGoogleActive} onSignedIn={onSignedIn} />
      {!isGoogleActive && (
        <FacebookAuthEntry buttonTargetId={slotId} onFlowActiveChange={setFacebookActive} onSignedIn={onSignedIn} />
      )}
      <Activity mode={isGoogleActive || isFacebookActive ? "hidden" : "visible"}>{children}</Activity>
    </>
  );
};
