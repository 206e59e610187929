import type { Socket } from "socket.io-client";

type ActivityConnection = Pick<Socket, "connected" | "emit" | "on" | "off"> & {
  io: { engine: { transport: { writable: boolean } } };
};

const idleAfterMs = 30_000;
const reportEveryMs = 25_000;
const activityEvents = ["focus", "mousemove", "keydown", "scroll", "touchstart", "click"];

/** Tells the server whether the person is there, from the page's events, until the returned function is called. */
export const reportActivity = (socket: ActivityConnection) => {
  let isActive = true;
  let idleTimer: ReturnType<typeof setTimeout> | undefined;

  const send = (event: "presence:ping" | "presence:idle" | "presence:active") => {
    if (socket.connected && socket.io.engine.transport.writable) socket.emit(event);
  };
  const goIdle = () => {
    clearTimeout(idleTimer);
    if (isActive) send("presence:idle");
    isActive = false;
  };
  const noteActivity = () => {
    if (!isActive) send("presence:active");
    isActive = true;
    clearTimeout(idleTimer);
    idleTimer = setTimeout(goIdle, idleAfterMs);
  };
  const followVisibility = () => (document.hidden ? goIdle() : noteActivity());
  const report = () => send(isActive ? "presence:ping" : "presence:idle");

  followVisibility();
  if (isActive) report();
  const reports = setInterval(report, reportEveryMs);
  // Events emitted while disconnected are lost.
  socket.on("connect", report);

  const listening = new AbortController();
  const { signal } = listening;
  for (const event of activityEvents) window.addEventListener(event, noteActivity, { passive: true, signal });
  window.addEventListener("blur", goIdle, { signal });
  document.addEventListener("visibilitychange", followVisibility, { signal });

  return () => {
    listening.abort();
    clearTimeout(idleTimer);
    clearInterval(reports);
    socket.off("connect", report);
  };
};
