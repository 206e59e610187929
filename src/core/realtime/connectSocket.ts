import { apiBaseUrl } from "../api/apiUrl";
import { getNativeBridge } from "../shell/nativeBridge";

/** Whoever the device says is signed in, asked again at each attempt; the server refuses an empty answer. */
const readSocketAuth = async () => {
  try {
    return (await getNativeBridge()?.socketAuth()) ?? {};
  } catch {
    return {};
  }
};

/** Makes a realtime connection, still closed. Its client is loaded when first needed. */
export const connectSocket = async (path: string) => {
  const { io } = await import("socket.io-client");
  return io(new URL(apiBaseUrl()).origin, {
    path,
    auth: (send) => void readSocketAuth().then(send),
    autoConnect: false,
    forceNew: true,
    reconnectionDelay: 800,
    reconnectionDelayMax: 8000,
    timeout: 12_000,
    transports: ["websocket"],
    upgrade: false,
    withCredentials: true,
  });
};
