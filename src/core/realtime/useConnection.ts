import { useEffect, useState } from "react";
import { usePathname } from "../navigation/routerHooks";
import type { SessionUser } from "../records/account";
import { type Connection, createConnection } from "./createConnection";
import { socketPath } from "./socketPath";

/** The person's connection while the component shows; null at its very start. */
export const useConnection = (utilisateur: SessionUser, checkSession: () => Promise<unknown>) => {
  const path = socketPath(usePathname());
  const [connection, setConnection] = useState<Connection | null>(null);

  useEffect(() => {
    const opened = createConnection(path, checkSession);
    setConnection(opened);
    return () => opened.close();
  }, [path, checkSession]);

  // Each check of the session brings a new record.
  useEffect(() => connection?.presentSession(utilisateur.expiration), [connection, utilisateur]);

  return connection;
};
