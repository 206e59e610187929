import { Dialog } from "radix-ui";
import { useLayoutEffect, useState } from "react";
import type { AccountSession } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { DialogSurface } from "@/ui/modal/DialogSurface";
import { Logo } from "@/ui/page/Logo";
import { AuthPanels } from "./AuthPanels";
import { SignIn } from "./SignIn";

/** Open lists stand over dialogs. On the body, so that no field takes the key for its own. */
const closeOpenList = () =>
  void document.body.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));

/**
 * The sign-in over the page of a person whose session has expired. The page stays as it is beneath, its dialogs, panes
 * and scroll positions included, and is there again once the same person has signed in. Somebody else starts on a newly
 * loaded home page.
 */
const SignInAgain = () => {
  const { utilisateur } = useAuth();
  const [expected] = useState(utilisateur);
  useLayoutEffect(closeOpenList, []);

  const startAfreshForOthers = async ({ utilisateurId }: AccountSession) => {
    if (utilisateurId !== expected?.utilisateurId) window.location.replace("/");
  };

  return (
    <DialogSurface className="h-dvh! max-h-none! w-screen! max-w-none! items-center overflow-y-auto rounded-none! bg-canvas! px-4 pt-[max(2rem,env(safe-area-inset-top))] pb-8 transition-none!">
      <Logo className="mb-6 w-36 shrink-0" />
      <div className="w-full max-w-96">
        <AuthPanels
          title="Ravi de vous revoir"
          text={
            <Dialog.Title asChild>
              <span>Votre session a expiré. Reconnectez-vous pour continuer.</span>
            </Dialog.Title>
          }
        >
          <SignIn onSignedIn={startAfreshForOthers} />
        </AuthPanels>
      </div>
    </DialogSurface>
  );
};

export default SignInAgain;
