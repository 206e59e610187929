import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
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
