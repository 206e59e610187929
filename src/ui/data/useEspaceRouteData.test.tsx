import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { useEspaceRouteData } from "./useEspaceRouteData";

const deferred = () => {
  let answer = (_data: string) => {};
  const answered = new Promise<string>((resolve) => {
    answer = resolve;
  });
  return { answer, load: () => answered };
};

test("only the answer to the last load counts", async () => {
  const [twelve, thirteen] = [deferred(), deferred()];
  const { result, rerender, act } = await renderHook(
    (load) => useEspaceRouteData({ enabled: true, load: load ?? twelve.load }),
    { initialProps: twelve.load, wrapper: createEspaceWrapper().wrapper },
  );
  expect(result.current.loading).toBe(true);
  await rerender(thirteen.load);
  await act(async () => thirteen.answer("contact 13"));
  await act(async () => twelve.answer("contact 12"));
  await expect.poll(() => result.current).toMatchObject({ data: "contact 13", error: null, loading: false });
});

test("a failure is told beside what was loaded before", async () => {
  const answers = [async () => "contacts", () => Promise.reject(new Error(""))];
  const load = () => answers.shift()?.() ?? Promise.reject(new Error("Trop de chargements."));
  const { result, act } = await renderHook(() => useEspaceRouteData({ enabled: true, load }), {
    wrapper: createEspaceWrapper().wrapper,
  });
  await expect.poll(() => result.current.data).toBe("contacts");
  await act(() => result.current.reload());
  const error = "Les données de cette page n’ont pas pu être chargées.";
  await expect.poll(() => result.current).toMatchObject({ data: "contacts", error, loading: false });
});
