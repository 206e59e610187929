import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { useConnectivity } from "./useConnectivity";

const Connectivity = () => {
  const { connectivity, retry } = useConnectivity();
  return (
    <button type="button" onClick={retry}>
      {connectivity}
    </button>
  );
};

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test("the platform is asked again on demand, and any answer but a good one counts as no service", async () => {
  const answers = [500, 401, "unreachable", 204];
  vi.stubGlobal("fetch", async () => {
    const answer = answers.shift();
    if (typeof answer !== "number") throw new TypeError("unreachable");
    return new Response(null, { status: answer });
  });
  await render(<Connectivity />);
  for (const _failure of [500, 401, "unreachable"]) await page.getByRole("button", { name: "unavailable" }).click();
  await expect.element(page.getByRole("button", { name: "online" })).toBeVisible();
});

test("without a network nothing is asked", async () => {
  const fetch = vi.fn();
  vi.stubGlobal("fetch", fetch);
  vi.spyOn(Navigator.prototype, "onLine", "get").mockReturnValue(false);
  await render(<Connectivity />);
  await expect.element(page.getByRole("button", { name: "offline" })).toBeVisible();
  expect(fetch).not.toHaveBeenCalled();
});
