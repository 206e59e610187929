/*
 * Gives the demo café three WireGuard peers: one still connected, one whose link has ended, and
 * one that never connected.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { inMinutes } from "@platform/core/time";
import { wireguardPeers } from "../collections";
import { createKeyPair, tunnelNetwork } from "./simulatedInterface";
import { addPeer } from "./wireguardRoutes";

export const wireguardDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const peers = [
    { name: "ordinateur-comptoir", link: { endpoint: "203.0.113.24:51820", since: inMinutes(-610), until: null } },
    {
      name: "smartphone-hanta",
      link: { endpoint: "198.51.100.7:40312", since: inMinutes(-70), until: inMinutes(-25) },
    },
    { name: "laptop-support", link: null },
  ];
  // The server holds .1, so the peers get .2, .3 and .4.
  for (const [index, { name, link }] of peers.entries()) {
    const { peerId } = addPeer(own, {
      name,
      peerPublicKey: createKeyPair().publicKey,
      allowedIps: [`${tunnelNetwork}.${index + 2}/32`],
      persistentKeepalive: 25,
    });
    // addPeer stores each peer without a link, so the link is set afterwards.
    own(wireguardPeers).change(peerId, { link });
  }
};
