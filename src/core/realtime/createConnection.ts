import type { Socket } from "socket.io-client";
import { noteRealtimeEvent } from "../api/prefetchedRequests";
import { createStore } from "../session/createStore";
import { connectSocket } from "./connectSocket";
import { createBackoff } from "./createBackoff";
import { reportSocketError } from "./reportSocketError";

export type ConnectionState = {
  socket: Socket | null;
  status: "disconnected" | "connecting" | "connected" | "connectionError";
};
export type Connection = ReturnType<typeof createConnection>;

/** A doubted session, or too many connections: on a network that comes and goes, the server still counts the lost ones. */
const passingErrors = ["authenticationRequired", "sessionExpired", "rateLimitExceeded"];

/** One person’s realtime connection, kept open until `close`. The session is checked when the server refuses it. */
export const createConnection = (path: string, checkSession: () => Promise<unknown>) => {
  const { get, set, subscribe } = createStore<ConnectionState>({ socket: null, status: "connecting" });
  const setStatus = (status: ConnectionState["status"]) => set({ ...get(), status });
  const backoff = createBackoff();
  let knownExpiration: string | null = null;
  let isRecovering = false;
  let isClosed = false;

  const connect = () => {
    const { socket } = get();
    // An active socket is connected, or reconnects by itself.
    if (!socket || socket.active) return;
    setStatus("connecting");
    socket.connect();
  };

  const recover = async () => {
    if (isRecovering) return;
    isRecovering = true;
    setStatus("connecting");
    await new Promise((resolve) => setTimeout(resolve, backoff.takeDelay()));
    try {
      if (!isClosed) await checkSession();
    } catch (error) {
      reportSocketError("La vérification de la session Socket.IO a échoué.", error);
    }
    isRecovering = false;
    // Also when the platform didn't answer: the client then goes on trying until it does.
    connect();
  };

  const follow = (socket: Socket) => {
    socket.on("connect", () => {
      backoff.noteConnection();
      setStatus("connected");
    });
    socket.on("disconnect", (reason) => {
      if (reason === "io server disconnect") recover();
      else setStatus(socket.active ? "connecting" : "disconnected");
    });
    socket.on("connect_error", (error) => {
      if (passingErrors.includes(error.message)) {
        recover();
        return;
      }
      setStatus("connectionError");
      reportSocketError("La connexion a échoué.", error);
    });
    socket.onAny(noteRealtimeEvent);
    socket.io.on("reconnect_attempt", () => setStatus("connecting"));
  };

  const open = async () => {
    try {
      const socket = await connectSocket(path);
      if (isClosed) return;
      follow(socket);
      set({ socket, status: "connecting" });
      connect();
    } catch (error) {
      setStatus("connectionError");
      reportSocketError("La connexion a échoué.", error);
    }
  };
  open();

  return {
    get,
    subscribe,

    /** Called after each session check: reconnects with a renewed session, and retries a refused connection. */
    syncSession: (expiration: string) => {
      const isRenewed = knownExpiration !== null && knownExpiration !== expiration;
      knownExpiration = expiration;
      if (isRenewed) get().socket?.disconnect();
      connect();
    },

    close: (status: "disconnected" | "connectionError" = "disconnected") => {
      const { socket } = get();
      isClosed = true;
      set({ socket: null, status });
      socket?.removeAllListeners();
      socket?.disconnect();
    },
  };
};
