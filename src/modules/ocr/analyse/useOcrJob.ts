/*
 * Connects a job tracker to React and to the socket. Events and connection changes go into the
 * tracker, its store re-renders the caller, and its state comes back together with its actions.
 */
import { useEffect, useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useStore } from "@/core/session/createStore";
import { isPlainObject } from "@/core/values/isPlainObject";
import { ocrApi } from "../ocrApi";
import type { OcrJob } from "../records/ocrJob";
import { createOcrTracker } from "./createOcrTracker";

const isJob = (payload: unknown): payload is OcrJob => isPlainObject(payload) && typeof payload.jobId === "string";

/** The page's recognition, followed through the realtime channel for as long as the page is mounted. */
export const useOcrJob = () => {
  const { socket } = useSocketContext();
  // The lazy initialiser creates a single tracker per mount. A new one on each render would lose
  // the running job.
  const [tracker] = useState(() => createOcrTracker(ocrApi));
  const state = useStore(tracker);

  useSocketEvent(socket, "ocr:job:update", (payload) => isJob(payload) && tracker.receive(payload));
  useSocketEvent(socket, "connect", () => tracker.setConnected(true));
  useSocketEvent(socket, "disconnect", () => tracker.setConnected(false));
  // A socket that is already connected at mount emits no new "connect", so its present status is
  // read here. The cleanup marks the tracker as disconnected, which cancels a waiting retry and
  // prevents new ones after unmount or a change of socket.
  useEffect(() => {
    tracker.setConnected(socket?.connected ?? false);
    return () => tracker.setConnected(false);
  }, [socket, tracker]);

  // Processing lasts as long as there is an active id, which includes the wait between two
  // attempts to read a result.
  return { ...state, ...tracker.actions, isProcessing: state.activeJobId !== null };
};

export type OcrJobTracking = ReturnType<typeof useOcrJob>;
