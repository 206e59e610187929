/*
 * Checks in a browser that the page keeps following the router it first showed. The platform stub
 * answers by URL: a path that names a device gets that device, and the site's own path gets
 * `current`, which the test changes midway.
 */
import { json, pathOf, stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { useWorkspaceRouter, WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import WifiRouterOnboardingPage from "./WifiRouterOnboardingPage";

/**
 * The empty search gives the page neither `deviceId` nor `fresh`, so it starts from the site's
 * current onboarding.
 */
const OnboardingOfSite = ({ siteId }: { siteId: string }) => {
  const pathname = `/espace/wifi/sites/${siteId}/devices/new`;
  return (
    <WorkspaceRouteProvider value={{ router: useWorkspaceRouter(), pathname, search: "", params: { siteId } }}>
      <WifiRouterOnboardingPage />
    </WorkspaceRouteProvider>
  );
};

/**
 * The phase title carries the device id, so the heading tells which router is shown. The
 * verification stage keeps the page from polling, which happens only in routerAccess.
 */
const onboardingOf = (deviceId: number) => ({
  deviceId,
  mode: "configureNew",
  stage: "verification",
  progress: {
    currentStep: 1,
    totalSteps: 1,
    currentPhase: { title: `Routeur ${deviceId}`, message: "" },
    steps: [],
  },
  routerAccessScript: null,
  routerUsername: "",
  lastError: null,
  temporaryError: null,
  canResume: false,
  discovery: null,
});

test("the page stays with its router when a colleague starts to install another one", async () => {
  let current = 1;
  // ".../devices/1/router-provisioning" yields "1". The site's own path doesn't match, so the
  // empty array leaves `deviceId` undefined and `current` is used.
  const requests = stubPlatform((request) => {
    const [, deviceId] = /devices\/(\d+)\/router-provisioning/.exec(request.url) ?? [];
    if (request.url.includes("router-provisioning")) return json(200, onboardingOf(Number(deviceId ?? current)));
    return json(200, { siteId: 1, name: "Café" });
  });
  const { receive } = await renderInEspace(<OnboardingOfSite siteId="1" />, {
    bootstrap: bootstrapOf(1, [activeModuleOf(1, "wifi")]),
  });
  const heading = page.getByRole("heading", { level: 2 });
  await expect.element(heading).toHaveTextContent("Routeur 1");

  // From here the site's own path would answer with router 2. The event has to name device 1,
  // since the page ignores those of other routers.
  current = 2;
  receive("wifi:deviceProvisioning", { deviceId: 1 });
  await expect.poll(() => pathOf(requests.at(-1) ?? expect.fail("No request"))).toContain("/devices/1/");
  await expect.element(heading).toHaveTextContent("Routeur 1");
});
