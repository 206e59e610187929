/*
 * Exercises the WireGuard routes over the test platform, with the demo café's three peers already
 * in place. One test follows a peer from refused input to deletion; the other takes a generated
 * client configuration and proves that its key pair matches and that the private half isn't
 * stored.
 */
import { createPrivateKey, createPublicKey } from "node:crypto";
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { wireguardPeers } from "../collections";

const root = "/api/wifi/wireguard";

test("a peer is checked, listed, and deleted by a key that holds / and +", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  // 4 + 39 + 1 makes 44 characters, the length of 32 bytes in base64.
  const key = `a/b+${"c".repeat(39)}=`;
  const peer = {
    peerPublicKey: key,
    allowedIps: ["10.77.0.9/32", "fd00::/64"],
    persistentKeepalive: 0,
    name: "Agence",
  };
  const faults = [
    { peerPublicKey: `${key}\n[Peer]` },
    { allowedIps: ["10.77.0.9/33"] },
    { allowedIps: ["10.77.0.2"] },
    { persistentKeepalive: -1 },
    { persistentKeepalive: 65_536 },
  ];
  for (const fault of faults)
    expect(await hanta.call(`POST ${root}/peers`, { ...peer, ...fault })).toBe("400 invalidPayload");

  expect(await hanta.call(`POST ${root}/peers`, peer)).toMatchObject({ publicKey: key, latestHandshake: null });
  // The address .8 is free, so the key already in use is what gets this refused.
  expect(await hanta.call(`POST ${root}/peers`, { ...peer, allowedIps: ["10.77.0.8"] })).toBe("400 invalidPayload");
  expect(await hanta.call(`GET ${root}/status`)).toEqual({ raw: expect.stringContaining(`peer: ${key}`) });
  // Unencoded, the slash in the key would split the path in two.
  await hanta.call(`DELETE ${root}/peers/${encodeURIComponent(key)}`);
  expect(await hanta.call(`GET ${root}/peers`)).toMatchObject({ peers: { length: 3 } });
});

test("a client gets a free address and the private half of its peer’s key, which isn’t kept", async () => {
  const { signIn, own } = await startTestPlatform();
  const answer = await signIn("hanta", demo.cafe).send(`POST ${root}/client-configuration`, { name: "Téléphone" });
  const { configuration, peerPublicKey, tunnelIp } = await answer.json();
  // The server has .1 and the demo peers .2 to .4, which leaves .5 as the first free address.
  expect([tunnelIp, answer.headers.get("cache-control")]).toEqual(["10.77.0.5", "no-store"]);

  const privateKey = /PrivateKey = (\S+)/.exec(configuration)?.[1] ?? "";
  const pkcs8 = Buffer.concat([
    Buffer.from("302e020100300506032b656e04220420", "hex"),
    Buffer.from(privateKey, "base64"),
  ]);
  // Node derives the public half from the private one, and its JWK form gives it in base64url,
  // hence the conversion below.
  const { x } = createPublicKey(createPrivateKey({ key: pkcs8, format: "der", type: "pkcs8" })).export({
    format: "jwk",
  });
  expect(x).toBe(Buffer.from(peerPublicKey, "base64").toString("base64url"));

  const stored = JSON.stringify(own(demo.cafe)(wireguardPeers).all());
  expect([stored.includes(peerPublicKey), stored.includes(privateKey)]).toEqual([true, false]);
});
