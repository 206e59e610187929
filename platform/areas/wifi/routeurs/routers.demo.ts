/*
 * Gives the demo routers their networks and one failed command. It looks the routers up by the ids
 * in wifiDemo, so the demo data of the sites must be loaded first.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { wifiDevices } from "../collections";
import { addNetwork, addObservedNetwork, addPublicNetwork } from "../reseaux/networks";
import { wifiDemo } from "../sites/sites.demo";
import { addCommand, settleCommand } from "./simulatedOperations";

/** The routers’ networks, and a synchronisation that the offline router missed. */
export const wifiRoutersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const router = (name: keyof typeof wifiDemo.routers) => own(wifiDevices).require(wifiDemo.routers[name]);

  addPublicNetwork(own, router("salle"), "Café Réseau");
  addNetwork(own, router("salle"), { ssid: "Café Équipe", masterInterfaceName: "wifi1", securityMode: "wpa2Wpa3Psk" });
  addObservedNetwork(own, router("salle"), { ssid: "Caisse", masterInterfaceName: "wifi2" });
  addPublicNetwork(own, router("terrasse"), "Café Terrasse");
  addPublicNetwork(own, router("etage"), "Coworking");

  // The command is added as running, then settled at once. This router’s last recorded presence is
  // offline, so settleCommand marks the command failed and leaves the unreachable error on the
  // router.
  addCommand(own, router("etage"), "synchronize");
  settleCommand(own, router("etage"));
};
