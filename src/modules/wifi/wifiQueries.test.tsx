import { json, stubPlatform } from "@tests/helpers/components/platformStub";
import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import type { PropsWithChildren } from "react";
import { test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { useWifiDashboard } from "./wifiQueries";

test("a page left open over midnight doesn’t keep yesterday’s revenue", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  let todayRevenue = 71_000;
  stubPlatform(() => json(200, { todayRevenue }));
  const { wrapper: Espace } = createEspaceWrapper();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Espace>
      <AccountingCurrencyProvider currency="MGA">{children}</AccountingCurrencyProvider>
    </Espace>
  );
  const { result } = await renderHook(useWifiDashboard, { wrapper });
  await vi.waitUntil(() => result.current.data?.todayRevenue === 71_000);
  todayRevenue = 0;
  vi.advanceTimersByTime(600_000);
  await vi.waitUntil(() => result.current.data?.todayRevenue === 0);
});
