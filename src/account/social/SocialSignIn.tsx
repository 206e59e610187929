import { Activity, type PropsWithChildren, useState } from "react";
import { FacebookAuthEntry } from "./FacebookAuthEntry";
import { GoogleAuthEntry } from "./GoogleAuthEntry";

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
