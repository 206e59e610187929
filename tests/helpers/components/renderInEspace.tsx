import { QueryClientProvider } from "@tanstack/react-query";
import type { PropsWithChildren, ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { io } from "socket.io-client";
import { vi } from "vitest";
import { render } from "vitest-browser-react";
import { clearActiveEspaceId, setActiveEspaceId } from "@/core/api/activeEspace";
import { createQueryClient } from "@/core/api/queryClient";
import { SocketContext, type SocketContextValue } from "@/core/realtime/contextSocket";
import type { SessionUser } from "@/core/records/account";
import type { EspaceBootstrap } from "@/core/records/espace";
import type { ServerEvent } from "@/core/records/realtimeEvents";
import { AuthContext, type AuthContextValue } from "@/core/session/contextAuthentification";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { AccessControlProvider } from "@/core/workspace/contextAccessControl";
import { EntitlementsProvider } from "@/core/workspace/contextEntitlements";
import { EspaceActiveContext, type EspaceActiveContextValue } from "@/core/workspace/contextEspaceActive";
import { type CatalogModule, ModulesContext, type ModulesContextValue } from "@/core/workspace/contextModules";
import { PresenceProvider } from "@/ui/presence/PresenceProvider";
import { ToastHost } from "@/ui/toasts/ToastHost";
import { stubBridge } from "./stubBridge";
import { bootstrapOf, membershipOf } from "./testEspaces";
import { hanta } from "./testPerson";

export type EspaceSetup = {
  url?: string;
  /** Null for a visitor. */
  utilisateur?: SessionUser | null;
  /** The active workspace with its modules and rights; null for none. */
  bootstrap?: EspaceBootstrap | null;
  modules?: CatalogModule[];
  /** False for a page outside the shell, which has no native bridge. */
  inShell?: boolean;
  /** Members of a context to replace, as a rule by a `vi.fn()` to watch. */
  auth?: Partial<Omit<AuthContextValue, "utilisateur" | "authStatus">>;
  espaceActive?: Partial<EspaceActiveContextValue>;
};

/** The providers around a page, for `renderHook` or for a test that adds its own. Requests go to `stubPlatform`. */
export const createEspaceWrapper = ({
  url = "/espace",
  utilisateur = hanta,
  bootstrap = utilisateur && bootstrapOf(1),
  modules = [],
  inShell = true,
  ...overrides
}: EspaceSetup = {}) => {
  const espaceId = bootstrap?.contexte.espace.espaceId ?? null;
  if (espaceId) setActiveEspaceId(espaceId);
  else clearActiveEspaceId();
  if (inShell && !getNativeBridge()) stubBridge();

  const queryClient = createQueryClient();
  const socket = io({ autoConnect: false, forceNew: true });
  const auth: AuthContextValue = {
    ...(utilisateur ? { utilisateur, authStatus: "authenticated" } : { utilisateur, authStatus: "anonymous" }),
    errorStatus: null,
    reloadSession: vi.fn(),
    refreshSession: vi.fn(),
    logout: vi.fn(),
    retry: vi.fn(),
    ...overrides.auth,
  };
  const espaceActive: EspaceActiveContextValue = {
    espaces: espaceId ? [membershipOf(espaceId)] : [],
    contexte: bootstrap?.contexte ?? null,
    bootstrap,
    selectionStatus: bootstrap ? "single" : "empty",
    errorStatus: null,
    isStranger: false,
    tenantGeneration: 0,
    selectEspace: vi.fn(),
    refreshEspaces: vi.fn(async () => []),
    retry: vi.fn(),
    ...overrides.espaceActive,
  };
  const realtime: SocketContextValue = {
    socket,
    socketStatus: "connected",
    roomEspaceId: espaceId,
    roomErrorCode: null,
    espacePresence: null,
  };
  const getModule: ModulesContextValue["getModule"] = (key) =>
    modules.find(({ codeModule }) => codeModule === key) ?? null;
  const catalogue: ModulesContextValue = {
    modules,
    catalogModules: modules,
    modulesUtilisateur: modules.filter(({ enabled }) => enabled),
    loading: false,
    status: "ready",
    refreshModules: vi.fn(),
    getModule,
    hasModule: (key) => getModule(key)?.enabled === true,
  };

  const wrapper = ({ children }: PropsWithChildren) => (
    <MemoryRouter initialEntries={[url]}>
      <QueryClientProvider client={queryClient}>
        <AuthContext value={auth}>
          <EspaceActiveContext value={espaceActive}>
            <SocketContext value={realtime}>
              <EntitlementsProvider>
                <ModulesContext value={catalogue}>
                  <AccessControlProvider>
                    <PresenceProvider>{children}</PresenceProvider>
                    {/* One from the test before may arrive under the pointer, and would lie on a button as long as it rests there. */}
                    <ToastHost pauseOnHover={false} />
                  </AccessControlProvider>
                </ModulesContext>
              </EntitlementsProvider>
            </SocketContext>
          </EspaceActiveContext>
        </AuthContext>
      </QueryClientProvider>
    </MemoryRouter>
  );

  /** Plays a realtime event as if the platform had sent it. */
  const receive = (event: ServerEvent | "connect" | "disconnect", payload?: unknown) => {
    for (const listener of [...socket.listeners(event)]) Reflect.apply(listener, socket, [payload]);
  };
  return { wrapper, queryClient, socket, receive };
};

/** Renders as a signed-in member of a workspace sees it, with every right unless the setup says otherwise. */
export const renderInEspace = async (content: ReactNode, setup?: EspaceSetup) => {
  const { wrapper, ...tools } = createEspaceWrapper(setup);
  return { ...(await render(content, { wrapper })), ...tools };
};
