import { resolveObjectURL } from "node:buffer";
import { afterEach, expect, test, vi } from "vitest";
import { saveFile } from "@/core/shell/saveFile";
import { openAssetBlob } from "./openAssetBlob";

vi.mock("@/core/shell/saveFile");
afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

const open = async (load: () => Promise<Blob>) => {
  const viewer = { opener: {}, close: vi.fn(), location: { replace: vi.fn() } };
  vi.stubGlobal("window", { open: () => viewer, alert: vi.fn() });
  await openAssetBlob({ load, fileName: "a", viewableTypes: ["image/png"], blockedMessage: "", failure: "" });
  return viewer;
};

test("a viewable file opens with exactly its type, in a window without an opener", async () => {
  const viewer = await open(async () => new Blob(["x"], { type: "image/png;a=b,text/html" }));
  expect(resolveObjectURL(viewer.location.replace.mock.lastCall?.[0])?.type).toBe("image/png");
  expect(viewer.opener).toBeNull();
});

test.for(["text/html", "image/svg+xml", ""])("a file of type %j is saved, never shown", async (type) => {
  const viewer = await open(async () => new Blob(["<script>"], { type }));
  expect(viewer.location.replace).not.toHaveBeenCalled();
  expect(viewer.close).toHaveBeenCalled();
  expect(saveFile).toHaveBeenCalledOnce();
});

test("a failure closes the window and is told", async () => {
  const viewer = await open(() => Promise.reject(new Error("Introuvable.")));
  expect(viewer.close).toHaveBeenCalled();
  expect(window.alert).toHaveBeenCalledWith("Introuvable.");
});
