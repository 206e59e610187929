import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { refreshQueries } from "@/core/api/queryClient";
import { useLiveQuery } from "./useLiveQuery";

test("loading again what is switched off fails nowhere", async () => {
  const { result, rerender } = await renderHook(
    () => [useLiveQuery(["a"], null), useLiveQuery(["b"], null)] as const,
    createEspaceWrapper(),
  );
  await result.current[0].refetch();
  await rerender();
  expect(result.current[1].error).toBeNull();
});

test("a form that is opened again while its reload still runs doesn’t start from the answer before it", async () => {
  const { wrapper, queryClient } = createEspaceWrapper();
  const load = vi.fn(() => new Promise<string>(() => {})).mockResolvedValueOnce("the former price");
  const open = () => renderHook(() => useLiveQuery(["product"], load, { noCache: true }), { wrapper });
  const first = await open();
  await expect.poll(() => first.result.current.data).toBe("the former price");
  void refreshQueries(queryClient, ["product"]);
  await expect.poll(() => load.mock.calls).toHaveLength(2);
  await first.unmount();
  const second = await open();
  expect(second.result.current.data).toBeUndefined();
  expect(load).toHaveBeenCalledTimes(3);
});
