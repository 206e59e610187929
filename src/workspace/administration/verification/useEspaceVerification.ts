import { espacesApi } from "@/core/api/espacesApi";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";

export const verificationKey = ["espace", "verification"];

/** The latest request to have the workspace verified, null where there is none, and what the person may do about it. */
export const useEspaceVerification = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const mayRead = may("espace.verification.read");
  const verification = useEspaceQuery(verificationKey, mayRead ? () => espacesApi.getVerification(espaceId) : null, {
    refreshOn: ["espace:updated"],
  });
  return { mayRead, mayManage: may("espace.verification.manage"), verification };
};
