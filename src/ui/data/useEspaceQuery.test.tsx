import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { moduleRequest } from "@/core/api/moduleRequest";
import { noteRealtimeEvent, prefetchRequest } from "@/core/api/prefetchedRequests";
import { read } from "@/core/api/requestInits";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { QueryView } from "./QueryView";
import { useEspaceQuery } from "./useEspaceQuery";

const Names = ({ load }: { load: (() => Promise<string[]>) | null }) => (
  <QueryView
    query={useEspaceQuery(["crm", "noms"], load, { refreshOn: ["contact:changed"] })}
    loading="Chargement"
    empty="Personne"
  >
    {(names) => <p>{names.join(", ")}</p>}
  </QueryView>
);

test("events during a request let it end, then share one more, and so do two readers", async () => {
  const answers: ((names: string[]) => void)[] = [];
  const load = vi.fn(() => new Promise<string[]>((resolve) => answers.push(resolve)));
  const { receive } = await renderInEspace([<Names key="a" load={load} />, <Names key="b" load={load} />]);
  await expect.element(page.getByRole("status", { name: "Chargement" }).first()).toBeVisible();
  receive("contact:changed");
  receive("contact:changed");
  answers[0]?.(["Hanta"]);
  await expect.element(page.getByText("Hanta").last()).toBeVisible();
  await expect.poll(() => answers.length).toBe(2);
  answers[1]?.(["Hanta", "Solo"]);
  await expect.element(page.getByText("Hanta, Solo").last()).toBeVisible();
  expect(load).toHaveBeenCalledTimes(2);
});

test("a reload after a reconnection that fails keeps the data, and can be tried again", async () => {
  const load = vi.fn(async (): Promise<string[]> => []);
  load.mockResolvedValueOnce(["Hanta"]).mockRejectedValueOnce(new Error("Panne."));
  const { receive } = await renderInEspace(<Names load={load} />);
  await expect.element(page.getByText("Hanta")).toBeVisible();
  receive("disconnect");
  receive("connect");
  await expect.element(page.getByText("Panne.")).toBeVisible();
  await expect.element(page.getByText("Hanta")).toBeVisible();
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Personne")).toBeVisible();
});

test.each([
  ["Solo", "contact:changed"],
  ["Hanta", "wifi:routerTelemetry"],
])("%s is shown when %s came between the prefetched answer and the page", async (name, event) => {
  stubBridge();
  Object.assign(getNativeBridge() ?? {}, { headers: async () => new Headers({ authorization: "Bearer jeton" }) });
  const answers = [["Hanta"], ["Solo"]];
  const requests = stubPlatform(() => success(answers.shift()));
  prefetchRequest("/api/crm/noms", 1);
  await expect.poll(() => requests.length).toBe(1);
  noteRealtimeEvent(event);
  await renderInEspace(<Names load={() => moduleRequest("crm")("/noms", read)} />);
  await expect.element(page.getByText(name)).toBeVisible();
});

test("who loses the right to read stops seeing what the cache holds", async () => {
  const { rerender } = await renderInEspace(<Names load={async () => ["Hanta"]} />);
  await expect.element(page.getByText("Hanta")).toBeVisible();
  await rerender(<Names load={null} />);
  await expect.element(page.getByText("Hanta")).not.toBeInTheDocument();
});
