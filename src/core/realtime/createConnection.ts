import type { Socket } from "socket.io-client";
import { createStore } from "../session/createStore";
import { connectSocket } from "./connectSocket";
import { createRecoveryPace } from "./createRecoveryPace";
import { reportSocketError } from "./reportSocketError";

export type ConnectionState = {
  socket: Socket | null;
  status: "disconnected" | "connecting" | "connected" | "connectionError";
};
export type Connection = ReturnType<typeof createConnection>;

const sessionErrors = ["authenticationRequired", "sessionExpired"];

/** One person's realtime connection, kept open until `close`. The session is checked when the server doubts it. */
export const createConnection = (path: string, checkSession: () => Promise<unknown>) => {
  const { get, set, subscribe } = createStore<ConnectionState>({ socket: null, status: "connecting" });
  const setStatus = (status: ConnectionState["status"]) => set({ ...get(), status });
  const pace = createRecoveryPace();
  let presentedExpiration: string | null = null;
  let isRecovering = false;
  let isClosed = false;

  const connect = () => {
    const { socket } = get();
    // An active one is connected, or tries by itself.
    if (!socket || socket.active) return;
    setStatus("connecting");
    socket.connect();
  };

  const recover = async () => {
    if (isRecovering) return;
    isRecovering = true;
    setStatus("connecting");
    await new Promise((resolve) => setTimeout(resolve, pace.takeDelay()));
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
      pace.noteConnection();
      setStatus("connected");
    });
    socket.on("disconnect", (reason) => {
      if (reason === "io server disconnect") recover();
      else setStatus(socket.active ? "connecting" : "disconnected");
    });
    socket.on("connect_error", (error) => {
      if (sessionErrors.includes(error.message)) {
        recover();
        return;
      }
      setStatus("connectionError");
      reportSocketError("La connexion a échoué.", error);
    });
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

    /** After each check of the session: a renewed one is shown to the server, and a refused connection tries again. */
    presentSession: (expiration: string) => {
      const isRenewed = presentedExpiration !== null && presentedExpiration !== expiration;
      presentedExpiration = expiration;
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
