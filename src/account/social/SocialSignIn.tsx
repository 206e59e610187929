import { Activity, type PropsWithChildren, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";

/** The form never waits for the providers. */
const GoogleAuthEntry = dynamic(() => import("./GoogleAuthEntry").then((module) => module.GoogleAuthEntry));
const FacebookAuthEntry = dynamic(() => import("./FacebookAuthEntry").then((module) => module.FacebookAuthEntry));

type SocialSignInProps = PropsWithChildren<{ slotId: string }>;

/**
 * The providers' ways in, around the form that holds their buttons in its slot. A question of theirs takes the form's
 * place; what was typed there is back when the person gives up.
 */
export const SocialSignIn = ({ slotId, children }: SocialSignInProps) => {
  const [isGoogleActive, setGoogleActive] = useState(false);
  const [isFacebookActive, setFacebookActive] = useState(false);
  return (
    <>
      <GoogleAuthEntry buttonTargetId={slotId} onFlowActiveChange={setGoogleActive} />
      {!isGoogleActive && <FacebookAuthEntry buttonTargetId={slotId} onFlowActiveChange={setFacebookActive} />}
      <Activity mode={isGoogleActive || isFacebookActive ? "hidden" : "visible"}>{children}</Activity>
    </>
  );
};
