import type { PropsWithChildren } from "react";
import { ToastHost } from "@/ui/toasts/ToastHost";
import { FramePiece } from "./FramePiece";
import { WorkspaceContextGate } from "./WorkspaceContextGate";

/** What stands around every page. */
export const ShellFrame = ({ children }: PropsWithChildren) => (
  <>
    <WorkspaceContextGate>{children}</WorkspaceContextGate>
    <FramePiece>
      <ToastHost />
    </FramePiece>
  </>
);
