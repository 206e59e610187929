/*
 * Checks how the Wi‑Fi calls treat odd answers and build their paths, with the workspace’s `fetch`
 * replaced by a mock.
 */
import { expect, test, vi } from "vitest";
import { activeEspaceFetch } from "@/core/api/activeEspace";
import { wifiApi } from "./wifiApi";

vi.mock("@/core/api/activeEspace");

/**
 * The body of a `Response` can be read only once, so each request needs a fresh call of this.
 */
const answerWith = (status: number, body: string) =>
  vi.mocked(activeEspaceFetch).mockResolvedValue(new Response(body, { status }));

// An empty body fails even with status 200, and a blank message counts as a broken contract. A
// proper message comes through as it is.
test.each([
  [200, "", "La réponse Wi-Fi attendue est vide."],
  [502, "", "La requête Wi-Fi a échoué avec le statut HTTP 502."],
  [409, '{"error":"texte"}', "La réponse d’erreur Wi-Fi ne respecte pas le contrat API."],
  [409, '{"error":{"message":" "}}', "La réponse d’erreur Wi-Fi ne respecte pas le contrat API."],
  [409, '{"error":{"message":"wifiRouterHardwareUnsupported"}}', "wifiRouterHardwareUnsupported"],
])("%d with the body “%s” fails with “%s”", async (status, body, message) => {
  answerWith(status, body);
  await expect(wifiApi.deleteDevice(1, 2)).rejects.toThrow(message);
});

// The text "null" is valid JSON, unlike an empty body. In the id, "/" becomes "%2F" and so can’t
// open a new path segment.
test("null is an answer, and a station’s id can’t change the path", async () => {
  answerWith(200, "null");
  expect(await wifiApi.stopWindowsSession(4, "../PC 1")).toBeNull();
  expect(activeEspaceFetch).toHaveBeenLastCalledWith(
    "/api/wifi/sites/4/stations/..%2FPC%201/sessions/stop",
    expect.objectContaining({ method: "POST", body: "{}" }),
  );
});
