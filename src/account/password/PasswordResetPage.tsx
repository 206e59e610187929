import { KeyRound } from "lucide-react";
import { useSearchParams } from "@/core/navigation/routerHooks";
import { useAuth } from "@/core/session/contextAuthentification";
import { AuthPanels } from "../signIn/AuthPanels";
import { NewPasswordForm } from "./NewPasswordForm";
import { ResetLinkForm } from "./ResetLinkForm";

/** The secret of the link that came by e-mail; null when the page was opened without one. */
const readResetToken = (searchParams: URLSearchParams) => {
  const token = searchParams.get("token");
  if (token !== null && (token === "" || token !== token.trim() || token.length > 300))
    throw new Error("Le jeton de réinitialisation est invalide.");
  return token;
};

/** Sends the link that lets a person choose a new password, and is where that link leads. */
const PasswordResetPage = () => {
  const token = readResetToken(useSearchParams());
  const knownEmail = useAuth().utilisateur?.email ?? "";
  if (token === null)
    return (
      <AuthPanels title="Mot de passe oublié" text="Recevez un lien sécurisé pour définir un nouveau mot de passe.">
        {/* After a reload, who is signed in is known a moment later. */}
        <ResetLinkForm key={knownEmail} knownEmail={knownEmail} />
      </AuthPanels>
    );
  return (
    <AuthPanels
      icon={KeyRound}
      title="Définir un nouveau mot de passe"
      text="Le nouveau mot de passe doit respecter les règles de sécurité."
    >
      <NewPasswordForm token={token} />
    </AuthPanels>
  );
};

export default PasswordResetPage;
