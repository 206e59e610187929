import { useEffect, useState } from "react";
import { isPathUnder } from "../navigation/appPaths";
import { usePathname } from "../navigation/routerHooks";
import type { SessionUser } from "../records/account";
import { type Connection, createConnection } from "./createConnection";

/** Where the realtime server answers. With a path for the administration, the service desk has its own too. */
const socketPath = (pathname: string): string => {
  const administrationPath = import.meta.env.NEXT_PUBLIC_ADMIN_SOCKET_PATH;
  if (!administrationPath) return import.meta.env.NEXT_PUBLIC_SOCKET_PATH || "/socket.io";
  if (!isPathUnder(pathname, "/service-client")) return administrationPath;
  return import.meta.env.NEXT_PUBLIC_SUPPORT_SOCKET_PATH || "/service-client/socket.io";
};

/** The signed-in person’s connection while the component is mounted; null on the first render and for visitors. */
export const useConnection = (utilisateur: SessionUser | null, checkSession: () => Promise<unknown>) => {
  const path = socketPath(usePathname());
  const [connection, setConnection] = useState<Connection | null>(null);
  const utilisateurId = utilisateur?.utilisateurId;

  useEffect(() => {
    if (!utilisateurId) return;
    const opened = createConnection(path, checkSession);
    setConnection(opened);
    return () => {
      opened.close();
      setConnection(null);
    };
  }, [utilisateurId, path, checkSession]);

  // Each check of the session brings a new record.
  useEffect(() => {
    if (utilisateur) connection?.syncSession(utilisateur.expiration);
  }, [connection, utilisateur]);

  return connection;
};
