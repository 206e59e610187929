/*
 * Gives components one object that answers what the signed-in person may open. The provider takes
 * the user, the active workspace and its entitlements from the contexts around it, passes the user
 * and the entitlements to `createAccessControl`, and spreads the result into its value. It has to
 * stand inside the workspace and entitlements providers even for the scope "system", since their
 * hooks run in both cases.
 */
import { createContext, type PropsWithChildren, useContext, useMemo } from "react";
import type { SessionUser } from "../records/account";
import type { EspaceContexte } from "../records/espace";
import { useAuth } from "../session/contextAuthentification";
import { useEntitlements } from "./contextEntitlements";
import { useEspaceActive } from "./contextEspaceActive";
import { createAccessControl } from "./createAccessControl";

export type AccessControlContextValue = ReturnType<typeof createAccessControl> & {
  utilisateur: SessionUser | null;
  espaceContexte: EspaceContexte | null;
};

export const AccessControlContext = createContext<AccessControlContextValue | null>(null);

type AccessControlProviderProps = PropsWithChildren<{
  /** The system's own pages belong to no workspace. */
  scope?: "workspace" | "system";
}>;

/** Tells menus and pages what the signed-in person may open in the active workspace. */
export const AccessControlProvider = ({ scope = "workspace", children }: AccessControlProviderProps) => {
  const { utilisateur } = useAuth();
  const { contexte } = useEspaceActive();
  const entitlements = useEntitlements();
  const value = useMemo(() => {
    // For the scope "system" both the context and the entitlements become null, so
    // `createAccessControl` receives nothing of the active workspace.
    const isWorkspace = scope === "workspace";
    return {
      utilisateur,
      espaceContexte: isWorkspace ? contexte : null,
      ...createAccessControl(utilisateur, isWorkspace ? entitlements : null),
    };
  }, [scope, utilisateur, contexte, entitlements]);
  return <AccessControlContext value={value}>{children}</AccessControlContext>;
};

/**
 * Throws without a provider, so that its absence isn't taken for a lack of rights.
 */
export const useAccessControl = () => {
  const value = useContext(AccessControlContext);
  if (!value) throw new Error("useAccessControl doit être utilisé dans AccessControlProvider.");
  return value;
};
