/*
 * Wraps the pages in the theme, the query cache and the interface providers, and adds the request
 * to sign in again when the session has expired. That request stands beside the page, not in its
 * place, so the page stays mounted meanwhile.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { type PropsWithChildren, useState } from "react";
import { createQueryClient } from "@/core/api/queryClient";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useIsSessionExpired } from "@/core/session/contextAuthentification";
import { ThemeProvider } from "@/ui/theme/ThemeProvider";
import { UIProvider } from "@/ui/theme/UIProvider";
import { PathGate } from "./context/PathGate";

const NavigationSnapshot = dynamic(() => import("./snapshot/NavigationSnapshot"), { silent: true });
const SignInAgain = dynamic(() => import("@/account/signIn/SignInAgain"), { silent: true });

/** The state that every page can read. Each provider reads only those outside it. */
export const AppProviders = ({ children }: PropsWithChildren) => {
  // The state keeps one client, and so one cache, across renders. A remount, as when the
  // application origin changes, starts with an empty one.
  const [queryClient] = useState(createQueryClient);
  return (
    <>
      <NavigationSnapshot />
      <ThemeProvider>
        <QueryClientProvider client={queryClient}>
          <UIProvider>
            <PathGate>{children}</PathGate>
            {useIsSessionExpired() && <SignInAgain />}
          </UIProvider>
        </QueryClientProvider>
      </ThemeProvider>
    </>
  );
};
