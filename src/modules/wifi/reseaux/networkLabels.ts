/*
 * Gives the French labels of the security and access modes; a security mode outside
 * `WifiSecurityMode` may lack one, so a lookup can give undefined.
 */
import type { WifiAccessMode, WifiNetwork, WifiSecurityMode } from "../records/network";

export const securityLabels: Record<WifiSecurityMode, string> & Partial<Record<WifiNetwork["securityMode"], string>> = {
  open: "Ouvert",
  wpa2Psk: "WPA2-PSK",
  wpa3Psk: "WPA3-PSK",
  wpa2Wpa3Psk: "WPA2/WPA3-PSK",
};

export const accessLabels: Record<WifiAccessMode, string> = {
  none: "Aucun contrôle Brevantil",
  voucher: "Tickets / vouchers",
  captivePortal: "Portail captif",
  radius: "RADIUS",
  hybrid: "Hybride",
};
