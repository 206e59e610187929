import { expect, test } from "vitest";
import { wifiErrorMessage } from "./wifiErrorMessage";

test.each([
  [new Error(" wifiRouterosMajorInvalid "), "Seuls les routeurs RouterOS 7"],
  ["routeros_preflight_unavailable:resetNotConfirmed", "Le retour après reset"],
  ["routeros_preflight_missing:tlsClock", "manquant : une horloge valide pour TLS. Corrigez"],
  ["routeros_preflight_missing:constructor", "manquant : constructor. Corrigez"],
  ["wifiRouterPackagePreparationFailed:iot:no space", "d’installation : iot:no space. Aucun reset"],
  ["routeros_managed_hotspot_missing", "la phase : routeros_managed_hotspot_missing"],
  ["routeros_api_wireless_timeout", "ne parvient pas à joindre"],
  ["routeros_host_unreachable", "ne parvient pas à joindre"],
  ["wifiUserManagerHotspotDown", "Le service de gestion des accès"],
  ["wifiDeviceHotspotMissing", "La configuration hotspot"],
  ["wifiCommandWirelessInvalid", "La configuration Wi-Fi demandée"],
  ["wifiCommandInvalid", "La commande envoyée"],
  ["routerosInsecureServiceEnabled:telnet", "encore actif : telnet."],
  ["Ce ticket est déjà vendu.", "Ce ticket est déjà vendu."],
  ["toString", "toString"],
])("%s reads “%s”", (error, words) => expect(wifiErrorMessage(error)).toContain(words));

test.each([new Error(""), "  ", null, 4, "wifiSomethingNew", "routeros_host_unreachable_twice"])(
  "%s gives the fallback",
  (error) => expect(wifiErrorMessage(error, "Impossible.")).toBe("Impossible."),
);
