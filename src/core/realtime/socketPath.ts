import { isPathUnder } from "../navigation/appPaths";

/** Where the realtime server answers. With a path for the administration, the service desk has its own too. */
export const socketPath = (pathname: string): string => {
  const administrationPath = import.meta.env.NEXT_PUBLIC_ADMIN_SOCKET_PATH;
  if (!administrationPath) return import.meta.env.NEXT_PUBLIC_SOCKET_PATH || "/socket.io";
  if (!isPathUnder(pathname, "/service-client")) return administrationPath;
  return import.meta.env.NEXT_PUBLIC_SUPPORT_SOCKET_PATH || "/service-client/socket.io";
};
