/*
 * Loads Google's script and lets it draw its button in a container that React leaves empty. Once
 * the script is there, an effect registers the client id and callback, then draws, and draws again
 * when the container's width changes. The credential arrives through the callback and is passed on
 * as a proof that is already known.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import type { GoogleAuthConfig } from "../socialAuthRecords";
import type { ProviderButtonProps } from "../socialProvider";
import { ScriptLoader } from "./ScriptLoader";

type GoogleIdentity = {
  initialize(options: {
    client_id: string;
    callback: (answer: { credential: string }) => void;
    use_fedcm_for_button: boolean;
    auto_select: boolean;
  }): void;
  renderButton(container: HTMLElement, options: Record<string, string | number>): void;
};
declare global {
  interface Window {
    google?: { accounts: { id: GoogleIdentity } };
  }
}

const widestButton = 400;
const notLoaded = "Le service Google n’a pas pu être chargé.";

/** On a page outside the shell Google draws its own button, and hands over the credential itself. */
const GoogleScriptButton = ({
  config: { clientId },
  busy,
  onProof,
  onError,
}: ProviderButtonProps<GoogleAuthConfig>) => {
  const container = useRef<HTMLDivElement>(null);
  const [isLoaded, setLoaded] = useState(() => window.google !== undefined);
  // The id of the first render is the only one given to Google. If the configuration later brings
  // another, the effect's cleanup removes the button and the person is asked to reload the page.
  const [firstClientId] = useState(clientId);
  const hasChanged = clientId !== firstClientId;
  // An effect event reads the latest `onProof`, so a new function from the parent doesn't
  // initialise Google again.
  const receive = useEffectEvent((credential: string) => onProof(async () => credential));
  const fail = useEffectEvent(onError);

  useEffect(() => {
    const place = container.current;
    if (!isLoaded || !place) return;
    const identity = window.google?.accounts.id;
    if (!identity) return fail(notLoaded);
    if (hasChanged) return fail("La configuration Google a changé. Rechargez la page.");
    identity.initialize({
      client_id: firstClientId,
      callback: ({ credential }) => receive(credential),
      use_fedcm_for_button: true,
      auto_select: false,
    });

    let drawnWidth = 0;
    const draw = () => {
      const width = place.clientWidth;
      // A container without width, as when it is hidden, is left alone until the observer reports
      // a size. The second test skips resizes that change only the height, and the observer's
      // first report after the direct draw.
      if (width === 0 || width === drawnWidth) return;
      drawnWidth = width;
      // The button has a fixed width, so it is replaced rather than stretched: a container of 300
      // gets a button of 300, one of 520 gets 400. Without clearing first, the old button would
      // remain beside the new one.
      place.replaceChildren();
      identity.renderButton(place, {
        type: "standard",
        theme: "outline",
        size: "medium",
        text: "continue_with",
        shape: "rectangular",
        logo_alignment: "left",
        width: Math.min(widestButton, width),
        locale: "fr",
      });
    };
    draw();
    const observer = new ResizeObserver(draw);
    observer.observe(place);
    return () => {
      observer.disconnect();
      place.replaceChildren();
    };
  }, [isLoaded, hasChanged, firstClientId]);

  return (
    <>
      <ScriptLoader
        src={import.meta.env.NEXT_PUBLIC_GOOGLE_SCRIPT_URL}
        onReady={() => setLoaded(true)}
        onError={() => onError(notLoaded)}
      />
      <div ref={container} aria-busy={busy} />
    </>
  );
};

export default GoogleScriptButton;
