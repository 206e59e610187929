import { useRouteParams } from "@/core/navigation/routerHooks";

/** The secret that the page's own address carries. */
export const useInvitationToken = () => {
  const { token } = useRouteParams();
  if (!token) throw new Error("Le token d’invitation est obligatoire.");
  return token;
};
