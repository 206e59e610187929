/*
 * Runs the catalogue hook against a stubbed platform that answers at first, then refuses.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import type { PropsWithChildren } from "react";
import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { createQueryClient } from "@/core/api/queryClient";
import { useMcpPublicCatalogue } from "./useMcpPublicCatalogue";

test("a catalogue that can’t be confirmed any more isn’t shown", async () => {
  stubBridge();
  let isUp = true;
  stubPlatform(() =>
    isUp ? success({ resourceUrl: "https://mcp.brevantil.test", providers: [] }) : refusal(503, "internalError"),
  );
  // The same client serves the whole test, so the first answer is still in its cache when the
  // second request fails.
  const queryClient = createQueryClient();
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  );
  const { result } = await renderHook(useMcpPublicCatalogue, { wrapper });
  await vi.waitFor(() => expect(result.current.catalogue?.resourceUrl).toBe("https://mcp.brevantil.test"));

  isUp = false;
  // TanStack Query keeps the earlier data after a failed refetch, and `refetchQueries` doesn't
  // reject by default. The hook itself therefore has to withhold the catalogue, which the last
  // expectation verifies.
  await queryClient.refetchQueries();
  await vi.waitFor(() => expect(result.current).toEqual({ catalogue: undefined, loading: false, unavailable: true }));
});
