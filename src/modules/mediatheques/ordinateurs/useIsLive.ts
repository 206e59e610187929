/*
 * Tells whether live events reach this workspace, and reloads once when they start after a gap.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";

/** Whether the workspace's events arrive. Once they begin to, `reload` brings what was missed. */
export const useIsLive = (reload: () => unknown) => {
  const { socketStatus, roomEspaceId } = useSocketContext();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const isLive = socketStatus === "connected" && roomEspaceId !== null && roomEspaceId === espaceId;

  const catchUp = useEffectEvent(reload);
  // Starting from the current value means that mounting while already live does not reload.
  const wasLive = useRef(isLive);
  useEffect(() => {
    if (isLive && !wasLive.current) catchUp();
    // Must follow the test above, which needs the previous value.
    wasLive.current = isLive;
  }, [isLive]);
  return isLive;
};
