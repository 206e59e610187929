/*
 * Sends odd cookies and bodies to a real preview server, on a free port, to see that it still
 * answers.
 */
import { preview } from "vite";
import { expect, onTestFinished, test } from "vitest";
import { shellSessionPath, shellSessionServer } from "./shellSessionServer";

test("a foreign cookie or a broken body doesn’t end the server", async () => {
  const server = await preview({
    configFile: false,
    plugins: [shellSessionServer()],
    preview: { host: "127.0.0.1", port: 0 },
  });
  onTestFinished(() => server.close());
  const send = (method: string, body?: string) =>
    fetch(new URL(shellSessionPath, server.resolvedUrls?.local[0]), {
      method,
      body,
      headers: { "x-shell": "browser", cookie: "other=100%; shellToken=a%2Bb" },
    });
  // "100%" is no valid percent-encoding, yet the token beside it must still be read, with %2B as a
  // plus.
  expect(await (await send("GET")).json()).toMatchObject({ token: "a+b" });
  // Broken JSON, no object, a token that is no text.
  for (const body of ["{", "null", '{"token":{"toString":1}}']) expect((await send("PUT", body)).status).toBe(400);
  expect((await send("PUT", '{"token":null}')).headers.get("set-cookie")).toContain("shellToken=;");
});
