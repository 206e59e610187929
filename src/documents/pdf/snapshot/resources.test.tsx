/*
 * Checks that `fetchResource` turns a `TypeError` from `fetch` into the French sentence about the
 * connection.
 */
import { expect, test, vi } from "vitest";
import { fetchResource } from "./resources";

test("a font that can’t be fetched offline fails in French", async () => {
  vi.spyOn(window, "fetch").mockRejectedValueOnce(new TypeError("Failed to fetch"));
  await expect(fetchResource("/font.woff2", "La police")).rejects.toThrow("Connexion impossible.");
});
