/*
 * Renders the account panel: a greeting, links to the person's own pages, and signing out. Each
 * way out calls `onClose` first and then navigates or signs out, while a mouse that leaves the
 * panel closes it after a short delay. The parent owns the open state, so the panel can only ask
 * to be closed.
 */
import { Building2, CircleUserRound, LogOut } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { pushApplicationRoute, replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { leavePages } from "@/core/navigation/leaving/leavePages";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import type { SessionUser } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { useOwnName } from "@/core/session/useOwnName";
import { Button } from "@/ui/buttons/Button";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { showToast } from "@/ui/toasts/showToast";

type ProfilePanelProps = { utilisateur: SessionUser; onClose: () => void };

/** Who is signed in, the way to their own pages, and the way out. */
const ProfilePanel = ({ utilisateur, onClose }: ProfilePanelProps) => {
  const { utilisateurId, email, photo, verified } = utilisateur;
  const name = useOwnName(utilisateur);
  const { logout } = useAuth();
  const router = useWorkspaceRouter();

  const [isLeft, setIsLeft] = useState(false);
  // `ProfileMenu` passes a new `onClose` at each render. As an effect event it can be called in
  // its latest form without being a dependency, which would restart the timer each time.
  const close = useEffectEvent(onClose);
  // The mouse that went out may come back.
  useEffect(() => {
    // Only a mouse sets this to true. A finger leaves as soon as it is lifted, and that must not
    // close the panel.
    if (!isLeft) return;
    // Coming back within 250 ms sets `isLeft` to false, and the cleanup then cancels the closing.
    // Unmounting cancels it too.
    const timer = setTimeout(() => close(), 250);
    return () => clearTimeout(timer);
  }, [isLeft]);

  const open = (href: string) => {
    onClose();
    pushApplicationRoute(router, href);
  };
  const signOut = async () => {
    onClose();
    try {
      // A falsy result ends the sign-out without a message and without leaving the page; only a
      // thrown error shows the toast.
      if (!(await logout())) return;
    } catch {
      showToast("error", "La déconnexion n’a pas abouti. Réessayez dans quelques instants.");
      return;
    }
    // Replaces the history entry, so that Back doesn't lead to the page the person signed out
    // from.
    replaceApplicationRoute(router, "/");
  };

  return (
    <div
      className="flex flex-col items-center gap-3 p-4 text-center"
      onPointerEnter={() => setIsLeft(false)}
      onPointerLeave={({ pointerType }) => setIsLeft(pointerType === "mouse")}
    >
      <p className="wrap-anywhere text-sm text-muted">{email}</p>
      <AvatarWithStatus photoProfil={photo} name={name} utilisateurId={utilisateurId} size={120} showStatus />
      <h2 className="text-lg font-semibold">
        Bonjour{" "}
        <VerifiedIdentityName name={accountEmailLocalPart(email)} verified={verified} identityType="utilisateur" />
        {"\u00a0!"}
      </h2>
      <div className="flex w-full flex-col gap-2">
        <Button icon={CircleUserRound} onClick={() => open("/comptes/dashboard")}>
          Mon compte
        </Button>
        <Button icon={Building2} onClick={() => open("/comptes/espaces")}>
          Mes espaces
        </Button>
        <hr className="border-line" />
        <Button look="quiet" icon={LogOut} onClick={() => leavePages(() => true, signOut)}>
          Se déconnecter
        </Button>
      </div>
    </div>
  );
};

export default ProfilePanel;

/** What stands before the "@": how a person is greeted whose name isn't known. */
const accountEmailLocalPart = (email: string) => {
  if (email === "") throw new Error("L’adresse email du compte ne peut pas être vide.");
  const at = email.indexOf("@");
  if (at < 1 || at === email.length - 1) throw new Error("L’adresse email du compte est invalide.");
  return email.slice(0, at);
};
