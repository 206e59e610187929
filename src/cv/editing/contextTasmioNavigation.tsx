import { createContext, type PropsWithChildren, useContext, useState } from "react";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";

const ReturnPathContext = createContext<string | null | undefined>(undefined);

/** Remembers the previous route inside the module, so that a page can offer a way back. */
export const TasmioNavigationProvider = ({ children }: PropsWithChildren) => {
  const pathname = useWorkspacePathname();
  const query = useWorkspaceSearchParams().toString();
  const route = query ? `${pathname}?${query}` : pathname;

  const [routes, setRoutes] = useState<{ current: string; previous: string | null }>({
    current: route,
    previous: null,
  });
  if (routes.current !== route) setRoutes({ current: route, previous: routes.current });

  return <ReturnPathContext value={routes.previous}>{children}</ReturnPathContext>;
};

/** Null on the first page of the module. */
export const useTasmioReturnPath = () => {
  const returnPath = useContext(ReturnPathContext);
  if (returnPath === undefined) throw new Error("Le contexte de navigation TASMIO est indisponible.");
  return returnPath;
};
