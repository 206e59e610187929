import { QueryClientProvider } from "@tanstack/react-query";
import { lazy, type PropsWithChildren, Suspense, useState } from "react";
import { createQueryClient } from "@/core/api/queryClient";
import { ThemeProvider } from "@/ui/theme/ThemeProvider";
import { UIProvider } from "@/ui/theme/UIProvider";
import { PathGate } from "./PathGate";

const NavigationSnapshot = lazy(() => import("./NavigationSnapshot"));

/** The state that every page can read. Each provider reads only those outside it. */
export const AppProviders = ({ children }: PropsWithChildren) => {
  const [queryClient] = useState(createQueryClient);
  return (
    <>
      <Suspense>
        <NavigationSnapshot />
      </Suspense>
      <ThemeProvider>
        <QueryClientProvider client={queryClient}>
          <UIProvider>
            <PathGate>{children}</PathGate>
          </UIProvider>
        </QueryClientProvider>
      </ThemeProvider>
    </>
  );
};
