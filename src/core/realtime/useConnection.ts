import { useEffect, useState } from "react";
import { usePathname } from "../navigation/routerHooks";
import type { SessionUser } from "../records/account";
import { type Connection, createConnection } from "./createConnection";
import { socketPath } from "./socketPath";

/** The connection of the signed-in person while the component shows; null at its very start, and for nobody. */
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
    if (utilisateur) connection?.presentSession(utilisateur.expiration);
  }, [connection, utilisateur]);

  return connection;
};
