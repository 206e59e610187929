import { useEffect } from "react";
import { useRouter } from "@/core/navigation/routerHooks";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";

/** On the host of a workspace, the pages about the person give way to the one about the workspace. */
export const EspaceProfileRedirect = ({ label }: { label: string }) => {
  const router = useRouter();
  useEffect(() => router.replace("/espace/profil"), [router]);
  return <LoadingBubble label={label} />;
};
