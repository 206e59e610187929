/*
 * Tests network creation, change and adoption from the client's form code and API through to the
 * stored rows. Each test starts its own platform, so the networks that one adds or adopts do not
 * show in another. Messages are matched by a fragment, whichever side refuses.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { parseInput } from "@/core/records/inputs";
import {
  createNetwork,
  type NetworkFormValues,
  networkFormSchema,
  networkFormValues,
  updateNetwork,
} from "@/modules/wifi/reseaux/networkForm";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { wifiNetworks } from "../collections";
import { wifiDemo } from "../sites/sites.demo";

const { cafe, coworking } = wifiDemo.sites;
const { salle } = wifiDemo.routers;

const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta", demo.cafe);
  // Reads the list as a client does, so networkId is null for a network that is only observed. A
  // name that is not listed fails the test at once.
  const find = async (ssid: string) =>
    (await wifiApi.networks(cafe)).find((one) => one.ssid === ssid) ?? expect.fail(ssid);
  return { own: platform.own(demo.cafe), find };
};

/**
 * The spaces around the name are deliberate: the first test expects it back without them.
 */
const newNetwork = { ...networkFormValues(), deviceId: salle, masterInterfaceName: "wifi2", ssid: " Invités " };
const create = async (values: Partial<NetworkFormValues>) =>
  createNetwork(cafe, parseInput(networkFormSchema, { ...newNetwork, ...values }), true, crypto.randomUUID());

test("a passphrase has 8 to 63 characters that every device can type, spaces included, and is neither stored nor answered", async () => {
  const { own } = await start();
  // Lengths 7 and 64 lie just outside the accepted range, and the last one has a fitting length
  // but an accent.
  for (const [passphrase, message] of [
    ["s".repeat(7), "entre 8 et 63"],
    ["s".repeat(64), "entre 8 et 63"],
    ["café-réseau", "ni accent"],
  ])
    await expect(create({ passphrase })).rejects.toThrow(message);
  // Both ends of the range: 6 letters and 2 spaces make 8 characters, which would fall short if
  // the spaces were trimmed, and the other is padded to 63.
  const answers = [await create({ passphrase: " secret " }), await create({ passphrase: "secret".padEnd(63, "!") })];
  expect(answers).toMatchObject([{ ssid: "Invités", band: "2,4 GHz" }, { managed: true }]);
  // Both passphrases contain the same word, so one search over the answers and the stored rows
  // covers them.
  expect(JSON.stringify([answers, own(wifiNetworks).all()])).not.toContain("secret");
});

test("a change sends the security only once it was touched, and the portal only where it is needed", async () => {
  const { find } = await start();
  const network = await find("Café Équipe");
  const sent = vi.spyOn(wifiApi, "updateNetwork");
  // Each call starts again from the network as it was first read, not from the previous change,
  // and overrides only the values given.
  const change = async (values: Partial<NetworkFormValues>) => {
    await updateNetwork(
      cafe,
      network.networkId ?? 0,
      parseInput(networkFormSchema, { ...networkFormValues(network), ...values }),
    );
    // The third argument of the last call is the change itself, after the site and the network.
    return sent.mock.lastCall?.[2];
  };

  // The form was not touched on security, so neither a mode nor a passphrase may be among the
  // values sent.
  expect(await change({ ssid: "Équipe", accessMode: "radius" })).toEqual({
    ssid: "Équipe",
    enabled: true,
    accessMode: "radius",
    portalId: null,
  });
  // The stored mode has survived a change that did not mention it.
  expect(await find("Équipe")).toMatchObject({ securityMode: "wpa2Wpa3Psk" });
  await expect(change({ securityTouched: true })).rejects.toThrow("entre 8 et 63");
  // A passphrase left in the form is sent as null once the network is open, and the portal is
  // filled in because the access mode now needs one.
  expect(
    await change({
      securityTouched: true,
      securityMode: "open",
      passphrase: "oublié ici",
      accessMode: "captivePortal",
    }),
  ).toMatchObject({
    securityMode: "open",
    passphrase: null,
    portalId: (await wifiApi.portal(cafe)).portalId,
  });
});

test("a network is adopted once, and never given another site’s portal", async () => {
  const { find } = await start();
  const { networkId, providerInterfaceName } = await find("Caisse");
  expect(networkId).toBeNull();
  const adoption = {
    deviceId: salle,
    providerInterfaceName,
    accessMode: "none",
    portalId: null,
    metadata: {},
  } as const;
  const { portalId } = await wifiApi.portal(coworking);

  // This refusal must leave the network unadopted, or the valid adoption that follows would be
  // refused in turn.
  await expect(wifiApi.adoptNetwork(cafe, { ...adoption, accessMode: "voucher", portalId })).rejects.toThrow(
    "portail de ce site",
  );
  await wifiApi.adoptNetwork(cafe, adoption);
  expect(await find("Caisse")).toMatchObject({ managed: true, networkId: expect.any(Number) });
  await expect(wifiApi.adoptNetwork(cafe, adoption)).rejects.toThrow("déjà pris en charge");
});
