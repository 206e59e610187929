import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { ApiHttpError, ApiNetworkError } from "@/core/records/apiErrors";
import { useCreation } from "./useCreation";

const lost = new ApiNetworkError("Réponse perdue", true);
const refused = new ApiHttpError(400, {
  code: "invalidPayload",
  message: "Refusé.",
  details: null,
  fieldErrors: {},
  requestId: "r1",
});

test.each([
  ["saved", [{ id: 7 }], [["A"]], [["B", { id: 7 }]]],
  ["lost", [lost, { id: 7 }], [["A"], ["A"]], [["B", { id: 7 }]]],
  ["refused", [refused, { id: 7 }], [["A"], ["B"]], []],
] as const)(
  "after an answer that was %s, another text changes the record or makes it",
  async (_, answers, created, changed) => {
    const create = vi.fn<(name: string, creationId: string) => Promise<{ id: number }>>();
    for (const answer of answers)
      create.mockImplementationOnce(async () => {
        if (answer instanceof Error) throw answer;
        return answer;
      });
    const change = vi.fn(async () => {});
    const { result } = await renderHook(() => useCreation(create, change));
    await result.current("A", "first").catch(() => {});
    expect(await result.current("B", "first")).toEqual({ id: 7 });
    expect(create.mock.calls.map(([name]) => [name])).toEqual(created);
    expect(change.mock.calls).toEqual(changed);
  },
);
