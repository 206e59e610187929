import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { forgetUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useRouter } from "@/core/navigation/routerHooks";
import { useAuth } from "@/core/session/contextAuthentification";

/** For when the platform has ended the session in use: the person signs in again. */
export const useReturnToSignIn = () => {
  const router = useRouter();
  const { reloadSession } = useAuth();
  return async () => {
    await reloadSession();
    forgetUnsavedWork();
    replaceApplicationRoute(router, "/connexion");
  };
};
