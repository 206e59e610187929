/*
 * Loads Facebook's script, initialises it with the platform's settings and shows a button that
 * asks for an access token. The button stays disabled until the initialised SDK is in state. A
 * click hands `onProof` a function that opens the login and resolves with the token, so a refusal
 * surfaces as a failure of that proof.
 */
import { useState } from "react";
import { FacebookButton } from "../FacebookButton";
import type { FacebookAuthConfig } from "../socialAuthRecords";
import type { ProviderButtonProps } from "../socialProvider";
import { ScriptLoader } from "./ScriptLoader";

type FacebookLogin = { authResponse?: { accessToken?: string } | null };
type FacebookSdk = {
  init(options: { appId: string; cookie: boolean; xfbml: boolean; version: string }): void;
  login(callback: (answer: FacebookLogin) => void, options: { scope: string; return_scopes: boolean }): void;
};
declare global {
  interface Window {
    FB?: FacebookSdk;
  }
}

const askAccessToken = (sdk: FacebookSdk) =>
  new Promise<string>((resolve, reject) => {
    // Facebook answers a refusal through the same callback, with no `authResponse` or no token in
    // it. Rejecting here is what turns that into a message for the person; otherwise the promise
    // would stay pending.
    const receive = ({ authResponse }: FacebookLogin) => {
      if (authResponse?.accessToken) return resolve(authResponse.accessToken);
      reject(
        new Error(
          "Facebook n’a pas transmis l’autorisation à Brevantil. Vérifiez que vous avez autorisé l’application, puis réessayez.",
        ),
      );
    };
    sdk.login(receive, { scope: "public_profile,email,user_birthday", return_scopes: true });
  });

/** On a page outside the shell Facebook's own script asks the person, in a window of its own. */
const FacebookScriptButton = ({
  config: { appId, graphVersion },
  busy,
  isLinking,
  onProof,
  onError,
}: ProviderButtonProps<FacebookAuthConfig>) => {
  const [sdk, setSdk] = useState<FacebookSdk | null>(null);
  const tellNotLoaded = () => onError("Le service Facebook n’a pas pu être chargé.");

  // Runs whenever the loader reports the script ready, including on a later mount that finds it
  // already loaded. A script can load without defining `window.FB`, which counts as not loaded.
  const start = () => {
    if (!window.FB) return tellNotLoaded();
    window.FB.init({ appId, cookie: true, xfbml: false, version: graphVersion });
    setSdk(window.FB);
  };
  return (
    <>
      <ScriptLoader src={import.meta.env.NEXT_PUBLIC_FACEBOOK_SCRIPT_URL} onReady={start} onError={tellNotLoaded} />
      <FacebookButton
        busy={busy}
        disabled={sdk === null}
        isLinking={isLinking}
        onClick={() => sdk && onProof(() => askAccessToken(sdk))}
      />
    </>
  );
};

export default FacebookScriptButton;
