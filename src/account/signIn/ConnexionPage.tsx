import { useEffect } from "react";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { Link } from "@/core/navigation/Link";
import { useRouter, useSearchParams } from "@/core/navigation/routerHooks";
import { useAuth, useIsSessionExpired } from "@/core/session/contextAuthentification";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { registrationBasePath } from "../registration/registrationPaths";
import { AuthPanels } from "./AuthPanels";
import { leaveFor } from "./leaveFor";
import { purposeTextsOf } from "./purposeTexts";
import { readRedirect } from "./readRedirect";
import { resolvePostLoginPath } from "./resolvePostLoginPath";
import { SignIn } from "./SignIn";

const knownNotices = [
  {
    parameter: "registration",
    value: "sessionActivationFailed",
    text: "Votre compte a bien été créé, mais la session automatique n’a pas pu être activée. Reconnectez-vous avec votre méthode habituelle.",
    refusal: "L’état de finalisation de l’inscription est invalide.",
  },
  {
    parameter: "passwordReset",
    value: "success",
    text: "Votre mot de passe a été réinitialisé. Vous pouvez maintenant vous connecter.",
    refusal: "L’état de réinitialisation du mot de passe est invalide.",
  },
];

/** What the pages that lead here have to say. */
const readSignInNotices = (searchParams: URLSearchParams) =>
  knownNotices.flatMap(({ parameter, value, text, refusal }) => {
    const given = searchParams.get(parameter);
    if (given === null) return [];
    if (given !== value) throw new Error(refusal);
    return [text];
  });

const ConnexionPage = () => {
  const router = useRouter();
  const searchParams = useSearchParams();
  const redirect = readRedirect(searchParams);
  const notices = readSignInNotices(searchParams);
  const { authStatus, utilisateur } = useAuth();
  // Whoever has just ended their own session is still its user until the page that they come from is gone.
  const isExpired = useIsSessionExpired();

  useEffect(() => {
    if (utilisateur && !isExpired) replaceApplicationRoute(router, resolvePostLoginPath(utilisateur, redirect));
  }, [utilisateur, isExpired, redirect, router]);

  if (authStatus === "checking") return <AppBootstrapLoader label="Vérification de la session" />;
  if (authStatus === "authenticated") return <LoadingBubble label="Ouverture de votre espace" />;
  const purposeTexts = purposeTextsOf(redirect);
  return (
    <AuthPanels
      title="Ravi de vous revoir"
      text="Connectez-vous avec votre compte utilisateur Brevantil."
      {...purposeTexts}
    >
      {purposeTexts && (
        <div className="mb-6 flex flex-col gap-6">
          <Link href={registrationBasePath(null, redirect)} className="btn-principal">
            Créer un compte gratuit
          </Link>
          <h2 className="-mb-3 font-semibold text-lg">Vous avez déjà un compte ?</h2>
        </div>
      )}
      <SignIn
        notices={notices}
        redirect={redirect}
        onSignedIn={(session) => leaveFor(router, resolvePostLoginPath(session, redirect))}
      />
    </AuthPanels>
  );
};

export default ConnexionPage;
