import type { PropsWithChildren } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useLiveRefresh } from "@/ui/data/useLiveQuery";
import { isReaderRoute } from "@/workspace/frame/isReaderRoute";
import { ModuleGuard } from "@/workspace/modules/guards/ModuleGuard";
import { ReaderShell } from "./lecture/ReaderShell";
import { MediathequeSetupGate } from "./MediathequeSetupGate";

/** Readers needn't be members of the workspace: nothing but their own catalogue is checked for them. */
const MediathequeModuleLayout = ({ children }: PropsWithChildren) => {
  // Whatever the page shows depends on what the library's computers hold.
  useLiveRefresh(["mediatheques"], true, { refreshOn: ["mediathequeInventoryChanged", "mediathequeDeviceChanged"] });

  if (isReaderRoute(useWorkspacePathname())) return <ReaderShell>{children}</ReaderShell>;
  return (
    <ModuleGuard moduleKey="mediatheques">
      <MediathequeSetupGate>{children}</MediathequeSetupGate>
    </ModuleGuard>
  );
};

export default MediathequeModuleLayout;
