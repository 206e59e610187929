/*
 * Runs the hook against a fake socket that stores each acknowledgement by workspace id, so the
 * test chooses when and in what order the answers arrive.
 */
import type { Socket } from "socket.io-client";
import { expect, test, vi } from "vitest";
import { renderHook } from "vitest-browser-react";
import { useEspaceRoom } from "./useEspaceRoom";

type Acknowledge = (answer: unknown) => void;

test("a workspace's room counts once the server has confirmed it, and a late answer for another changes nothing", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const answers = new Map<number, Acknowledge>();
  const emit = (_event: string, { espaceId }: { espaceId: number }, acknowledge: Acknowledge) =>
    answers.set(espaceId, acknowledge);
  // `on` is a bare mock and fires no "connect", so `connected: true` is what makes the hook emit
  // at once.
  const socket = { connected: true, on: vi.fn(), off: vi.fn(), emit } as unknown as Socket;
  const { result, rerender, act } = await renderHook((espaceId?: number) => useEspaceRoom(socket, espaceId ?? 12));
  const answer = (espaceId: number, acknowledgement: unknown) => act(() => answers.get(espaceId)?.(acknowledgement));

  expect(result.current).toBeNull();
  await answer(12, { ok: true, espaceId: 12 });
  expect(result.current).toEqual({ espaceId: 12, errorCode: null });

  await rerender(14);
  expect(result.current).toBeNull();
  await answer(12, { ok: false, errorCode: "late" });
  expect(result.current).toBeNull();
  // Accepted, but naming 12 where 14 was asked for: the hook keeps 14 and reports the mismatch,
  // hence the silenced console.
  await answer(14, { ok: true, espaceId: 12 });
  expect(result.current).toEqual({ espaceId: 14, errorCode: "invalidEspaceId" });
});
