import { apiBaseUrl } from "../api/transport/apiUrl";
import { getNativeBridge } from "../shell/nativeBridge";

/** The device’s session, read at each connection attempt; the server refuses an empty one. */
const readSocketAuth = async () => {
  try {
    return (await getNativeBridge()?.socketAuth()) ?? {};
  } catch {
    return {};
  }
};

/** What every connection to the platform has in common. */
export const socketOptions = {
  autoConnect: false,
  forceNew: true,
  reconnectionDelay: 800,
  reconnectionDelayMax: 8000,
  timeout: 12_000,
  transports: ["websocket"],
  upgrade: false,
};

/** Creates the socket without connecting it. The client is imported lazily, to keep it out of the sign-in bundle. */
export const connectSocket = async (path: string) => {
  const { io } = await import("socket.io-client");
  return io(new URL(apiBaseUrl()).origin, {
    ...socketOptions,
    path,
    auth: (send) => void readSocketAuth().then(send),
    withCredentials: true,
  });
};
